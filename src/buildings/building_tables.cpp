/*
 * Describes how the building level and skin tables are read, and answers questions about a
 * building's levels. Each level has a row of its own under the building's index, so the functions
 * gather the rows of one index and then compare levels. The needs of a level are put in order by
 * arrangeNeeds, which is handed to the level table, so code that reads them finds a house to be
 * used up in the same list as the materials.
 */
#include "buildings/building_tables.h"
#include "data/table_reading.h"

#include "buildings/castle/castle_skins.h"
#include "buildings/castle/castle_story.h"
#include "production/storehouse/material_tables.h"
#include "town/units/unit_tables.h"

namespace quillhaven
{

void s_UpgradeMaterialInfo::columns(Columns<s_UpgradeMaterialInfo>& c)
{
    using R = s_UpgradeMaterialInfo;
    c.field<&R::up_material_text>();
    c.keys<&R::up_material_index>(materialAllData);
    c.fields<&R::up_material_amount, &R::up_material_reward_kind, &R::up_material_reward_value,
             &R::up_material_reward_amount>();
}

void s_UpgradeData::columns(Columns<s_UpgradeData>& c)
{
    using R = s_UpgradeData;
    c.keys<&R::index>(_fieldUnit_DB);
    c.fields<&R::level, &R::user_lvl, &R::view, &R::pop_qty, &R::hero_slot, &R::nextslot_lv, &R::warehouse_capa>();
    c.field<&R::up_num>().mayLack();
    c.field<&R::upgrade_reward_amount>();
    c.keys<&R::upgrade_reward_material>(materialAllData);
    c.fields<&R::up_material_info, &R::ani_upgrade>();
    c.keys<&R::merge_unit_index>(_fieldUnit_DB);
}

namespace
{

// Empty needs go first and the house is added after that: its entry has material index 0, so the
// erasing would remove it too. Needs with materials 0, 12, 0 and house 305 become house 305, then
// material 12.
void arrangeNeeds(std::vector<s_UpgradeData>& levels)
{
    for (s_UpgradeData& level : levels)
    {
        auto& needs = level.up_material_info;
        std::erase_if(needs, [](const s_UpgradeMaterialInfo& need) { return need.up_material_index <= 0; });
        if (level.merge_unit_index > 0)
            needs.insert(needs.begin(), {.up_material_amount = 1, .up_material_unit = level.merge_unit_index});
    }
}

} // namespace

// Repeated rows are kept because the levels of a building share its index.
Table<s_UpgradeData> upgradeAllData({"unit_upgrade", &s_UpgradeData::index, Repeated::Kept, {}, arrangeNeeds});

// Goes by the level in the row, not by its place; without a match the caller gets the table's
// none() row, not an error.
const s_UpgradeData& UpgradeDataByIndexLevel(int uIndex, int uLevel)
{
    for (const s_UpgradeData* row : upgradeAllData.findAll(uIndex))
        if (row->level == uLevel)
            return *row;
    return upgradeAllData.none();
}

// Counts rows, so it equals the highest level as long as a building's levels run from 1 without a
// gap.
int UpgradeMaxLevel(int uIndex)
{
    return int(upgradeAllData.findAll(uIndex).size());
}

// The house in a row counts once the building has passed that row's level. If levels 1, 2 and 3
// use up houses for 2, 3 and 4 people, a building at level 2 with highest level 4 has 2 now, 5 at
// the next level and 9 at the highest.
MergedPeople UpgradeMaxPeopleCnt(int uIndex, int curlevel, int cur_maxlevel)
{
    MergedPeople people;
    for (const s_UpgradeData* row : upgradeAllData.findAll(uIndex))
    {
        if (row->level >= cur_maxlevel)
            continue;
        const int more = _fieldUnit_DB.find(row->merge_unit_index).pop_incr;
        people.maxCnt += more;
        people.curLvCnt += row->level < curlevel ? more : 0;
        people.nextLvCnt += row->level < curlevel + 1 ? more : 0;
    }
    return people;
}

void s_TownSkinData::columns(Columns<s_TownSkinData>& c)
{
    using R = s_TownSkinData;
    c.fields<&R::index, &R::skinName>();
    c.keys<&R::group>(townSkinGroupUITable);
    c.fields<&R::unitType, &R::thumbnail, &R::modelName>();
    c.keys<&R::unitIndexHash>(_fieldUnit_DB);
    c.fields<&R::costType, &R::costAmount, &R::bundle, &R::sellOff, &R::sortingPriority, &R::minLevel,
             &R::releaseOption, &R::hp_point>();
    c.mayEnd().field<&R::condition_text>();
    c.pictures<&R::thumbnail>();
}
Table<s_TownSkinData> townSkinTable({"townskin", &s_TownSkinData::index, Repeated::LastWins});

void s_TownSkinGroupUIData::columns(Columns<s_TownSkinGroupUIData>& c)
{
    using R = s_TownSkinGroupUIData;
    c.fields<&R::index, &R::skinName, &R::group, &R::thumbnail, &R::sortingPriority>();
    c.pictures<&R::thumbnail>();
}
Table<s_TownSkinGroupUIData> townSkinGroupUITable({"townskinmain", &s_TownSkinGroupUIData::index, Repeated::LastWins});

} // namespace quillhaven
