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
    c.field("up_material_text", &R::up_material_text);
    c.field("up_material_index", &R::up_material_index).leadsTo(materialAllData, &R::up_material_index);
    c.field("up_material_amount", &R::up_material_amount);
    c.field("up_material_reward_kind", &R::up_material_reward_kind);
    c.field("up_material_reward_value", &R::up_material_reward_value);
    c.field("up_material_reward_amount", &R::up_material_reward_amount);
}

void s_UpgradeData::columns(Columns<s_UpgradeData>& c)
{
    using R = s_UpgradeData;
    c.field("index", &R::index).leadsTo(_fieldUnit_DB, &R::index);
    c.field("level", &R::level);
    c.field("user_lvl", &R::user_lvl);
    c.field("view", &R::view);
    c.field("pop_qty", &R::pop_qty);
    c.field("hero_slot", &R::hero_slot);
    c.field("nextslot_lv", &R::nextslot_lv);
    c.field("warehouse_capa", &R::warehouse_capa);
    c.field("up_num", &R::up_num);
    c.field("upgrade_reward_amount", &R::upgrade_reward_amount);
    c.field("upgrade_reward_material", &R::upgrade_reward_material)
        .leadsTo(materialAllData, &R::upgrade_reward_material);
    c.field("up_material_info", &R::up_material_info);
    c.field("ani_upgrade", &R::ani_upgrade);
    c.field("merge_unit_index", &R::merge_unit_index).leadsTo(_fieldUnit_DB, &R::merge_unit_index);
}

namespace
{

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

Table<s_UpgradeData> upgradeAllData({"unit_upgrade", &s_UpgradeData::index, Repeated::Kept, {}, arrangeNeeds});

const s_UpgradeData& UpgradeDataByIndexLevel(int uIndex, int uLevel)
{
    for (const s_UpgradeData* row : upgradeAllData.findAll(uIndex))
        if (row->level == uLevel)
            return *row;
    return upgradeAllData.none();
}

int UpgradeMaxLevel(int uIndex)
{
    return int(upgradeAllData.findAll(uIndex).size());
}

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
    c.field("index", &R::index);
    c.field("skinName", &R::skinName);
    c.field("group", &R::group).leadsTo(townSkinGroupUITable, &R::group);
    c.field("unitType", &R::unitType);
    c.field("thumbnail", &R::thumbnail);
    c.field("modelName", &R::modelName);
    c.field("unitIndexHash", &R::unitIndexHash).leadsTo(_fieldUnit_DB, &R::unitIndexHash);
    c.field("costType", &R::costType);
    c.field("costAmount", &R::costAmount);
    c.field("bundle", &R::bundle);
    c.field("sellOff", &R::sellOff);
    c.field("sortingPriority", &R::sortingPriority);
    c.field("minLevel", &R::minLevel);
    c.field("releaseOption", &R::releaseOption);
    c.field("hp_point", &R::hp_point);
    c.mayEnd().field("condition_text", &R::condition_text);
}
Table<s_TownSkinData> townSkinTable({"townskin", &s_TownSkinData::index, Repeated::LastWins});

void s_TownSkinGroupUIData::columns(Columns<s_TownSkinGroupUIData>& c)
{
    using R = s_TownSkinGroupUIData;
    c.field("index", &R::index);
    c.field("skinName", &R::skinName);
    c.field("group", &R::group);
    c.field("thumbnail", &R::thumbnail);
    c.field("sortingPriority", &R::sortingPriority);
}
Table<s_TownSkinGroupUIData> townSkinGroupUITable({"townskinmain", &s_TownSkinGroupUIData::index, Repeated::LastWins});

} // namespace quillhaven
