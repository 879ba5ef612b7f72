/*
 * Describes how the tables of the townspeople are read, and answers simple questions about them.
 * Each columns() binds the columns of a table to the fields of its row, with special readers where
 * a cell holds a list, a position or a compound name. The lookups search rows already loaded, or
 * lists of GameDataManager, and fall back to none() or 0 when nothing fits.
 */
#include "town/people/citizen_tables.h"
#include "data/table_reading.h"

#include "data/game_data_manager.h"
#include "engine/text.h"
#include "production/storehouse/material_tables.h"
#include "town/people/visitor_tables.h"
#include "town/units/unit_tables.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

void s_UiNpc::columns(Columns<s_UiNpc>& c)
{
    using R = s_UiNpc;
    c.field<&R::index>();
    c.keys<&R::building_index>(_fieldUnit_DB);
    c.field<&R::kind>();
    c.keys<&R::mtrl_index>(materialAllData);
    c.fields<&R::ani, &R::content1, &R::content2, &R::content3, &R::weapon, &R::weapon_right, &R::char_sound>();
}
Table<s_UiNpc> uiNpcAllData({"ui_npc", &s_UiNpc::building_index, Repeated::Kept, {"0"}});

const s_UiNpc& UiNpcDataByInteractionKind(int buildNum, int interactionKind, int mtrlNum)
{
    // A building has several rows, so the kind decides among them. Only for kind 4 must the
    // material match too: asked for kind 4 and material 12, a row of kind 4 with material 11 is
    // passed over. For other kinds mtrlNum is ignored.
    for (const s_UiNpc* npc : uiNpcAllData.findAll(buildNum))
        if (npc->kind == interactionKind && (interactionKind != s_UiNpc::forMaterial || npc->mtrl_index == mtrlNum))
            return *npc;
    return uiNpcAllData.none();
}

const s_UiNpc& UiNpcDataByAniKind(int interactionKind)
{
    const auto& npcs = uiNpcAllData.rows();
    // The first row of the kind wins, whatever its building.
    const auto found = std::ranges::find(npcs, interactionKind, &s_UiNpc::kind);
    return found == npcs.end() ? uiNpcAllData.none() : *found;
}

namespace
{

// Of some citizens it is always the start.
void readEnd(const Json& cell, vec3& point)
{
    const Json parts = splitCell(cell, ',');
    // "12,0,7" has three parts and is read; a lone "0" has one and leaves the point as the row had
    // it, at zero by default.
    if (parts.size() >= 3)
        readCell(parts, point);
}

bool SaysLines(int type)
{
    return type == 1 || type == 2 || type == 4 || type == 5;
}

// Works on the whole table, given to citizenDataList as its last argument. ment_complete is kept
// for types that say no lines.
void dropUnsaidLines(std::vector<s_CitizenNpcData>& citizens)
{
    for (s_CitizenNpcData& citizen : citizens)
        if (!SaysLines(citizen.type))
            citizen.mentList.clear();
}

// "Work_Type001_Saw": how it works, and what it does; a text of one character has neither.
void readStep(const Json& cell, s_ProduceCharAni& step)
{
    std::string text;
    readCell(cell, text);
    // Both names stay empty then. Otherwise "Work_Type001_Saw" gives "Type001" as type_name and
    // "Saw" as ani_name.
    if (text.size() < 2)
        return;
    UnderscorePart{1}(cell, step.type_name);
    UnderscorePart{2}(cell, step.ani_name);
}

} // namespace

void s_CitizenNpcData::columns(Columns<s_CitizenNpcData>& c)
{
    using R = s_CitizenNpcData;
    c.fields<&R::index, &R::type, &R::move_check, &R::loop_time>();
    c.field<&R::start_position>(commaList);
    c.field<&R::spawn_rotation>();
    c.field<&R::end_position>(readEnd);
    c.field<&R::heroList>(commaList);
    c.fields<&R::idle_ani, &R::idle_ani_emoticon, &R::action_ani, &R::action_ani_emoticon>();
    // Three columns feed one list, and each one read is appended, so their order here is the order
    // in which the lines are said.
    for (const char* line : {"ment1", "ment2", "ment3"})
        c.field(line, &R::mentList, [](const Json& cell, auto& lines) { readCell(cell, lines.emplace_back()); });
    c.fields<&R::ment_complete, &R::idle_weapon, &R::idle_weapon01, &R::idle_weapon02, &R::action_weapon,
             &R::action_weapon01, &R::action_weapon02>();
}
Table<s_CitizenNpcData>
    citizenDataList({"CitizenNpcData", &s_CitizenNpcData::index, Repeated::Kept, {}, dropUnsaidLines});

void s_CitizenMentData::columns(Columns<s_CitizenMentData>& c)
{
    using R = s_CitizenMentData;
    c.fields<&R::index, &R::type, &R::level, &R::ment>();
}
Table<s_CitizenMentData> citizenMentList({"CitizenMentData", &s_CitizenMentData::index});

void s_FieldUnitChar::columns(Columns<s_FieldUnitChar>& c)
{
    using R = s_FieldUnitChar;
    c.keys<&R::unit_index>(_fieldUnit_DB);
    c.fields<&R::char_index, &R::char_name>();
    // Columns count from 1 and the array from 0: "weapon_name_L1" goes to element 0,
    // "weapon_name_L6" to element 5. The index is captured by value, so each getter keeps its own
    // step.
    for (int i = 0; i < steps; ++i)
        c.field(
            "weapon_name_L" + toText(i + 1), [i](auto& row) -> auto& { return row.weapon_name_L[i]; });
    for (int i = 0; i < steps; ++i)
        c.field(
            "weapon_name_R" + toText(i + 1), [i](auto& row) -> auto& { return row.weapon_name_R[i]; });
    for (int i = 0; i < steps; ++i)
        c.field(
            "_ProCharInfo" + toText(i + 1), [i](auto& row) -> auto& { return row._ProCharInfo[i]; }, readStep);
}
Table<s_FieldUnitChar> fieldUnitCharAllData({"fieldunitchar", &s_FieldUnitChar::unit_index, Repeated::Malformed});

int GetFieldNpcCount(int npc_type_index)
{
    const auto& counts = GameDataManager::Instance()->field_npc_type_count;
    // Types count from 1, so type 1 reads the first row, whose second number is the count. Type 0
    // or one beyond the list gives 0 instead of reading outside it.
    return npc_type_index >= 1 && npc_type_index <= int(counts.size()) ? counts[npc_type_index - 1][1] : 0;
}

int GetFieldNpcRewardGold()
{
    const int level = UserDataManager::Instance()->UserLevel();
    for (const auto& [start_lv, end_lv, gold] : GameDataManager::Instance()->field_npc_reward_list)
        if (start_lv <= level && level <= end_lv)
            return gold;
    return 0;
}

} // namespace quillhaven
