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
    c.field("index", &R::index);
    c.field("building_index", &R::building_index).leadsTo(_fieldUnit_DB, &R::building_index);
    c.field("kind", &R::kind);
    c.field("mtrl_index", &R::mtrl_index).leadsTo(materialAllData, &R::mtrl_index);
    c.field("ani", &R::ani);
    c.field("content1", &R::content1);
    c.field("content2", &R::content2);
    c.field("content3", &R::content3);
    c.field("weapon", &R::weapon);
    c.field("weapon_right", &R::weapon_right);
    c.field("char_sound", &R::char_sound);
}
Table<s_UiNpc> uiNpcAllData({"ui_npc", &s_UiNpc::building_index, Repeated::Kept, {"0"}});

const s_UiNpc& UiNpcDataByInteractionKind(int buildNum, int interactionKind, int mtrlNum)
{
    for (const s_UiNpc* npc : uiNpcAllData.findAll(buildNum))
        if (npc->kind == interactionKind && (interactionKind != s_UiNpc::forMaterial || npc->mtrl_index == mtrlNum))
            return *npc;
    return uiNpcAllData.none();
}

const s_UiNpc& UiNpcDataByAniKind(int interactionKind)
{
    const auto& npcs = uiNpcAllData.rows();
    const auto found = std::ranges::find(npcs, interactionKind, &s_UiNpc::kind);
    return found == npcs.end() ? uiNpcAllData.none() : *found;
}

namespace
{

// Of some citizens it is always the start.
void readEnd(const Json& cell, vec3& point)
{
    const Json parts = splitCell(cell, ',');
    if (parts.size() >= 3)
        readCell(parts, point);
}

bool SaysLines(int type)
{
    return type == 1 || type == 2 || type == 4 || type == 5;
}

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
    if (text.size() < 2)
        return;
    UnderscorePart{1}(cell, step.type_name);
    UnderscorePart{2}(cell, step.ani_name);
}

} // namespace

void s_CitizenNpcData::columns(Columns<s_CitizenNpcData>& c)
{
    using R = s_CitizenNpcData;
    c.field("index", &R::index);
    c.field("type", &R::type);
    c.field("move_check", &R::move_check);
    c.field("loop_time", &R::loop_time);
    c.field("start_position", &R::start_position, commaList);
    c.field("spawn_rotation", &R::spawn_rotation);
    c.field("end_position", &R::end_position, readEnd);
    c.field("heroList", &R::heroList, commaList);
    c.field("idle_ani", &R::idle_ani);
    c.field("idle_ani_emoticon", &R::idle_ani_emoticon);
    c.field("action_ani", &R::action_ani);
    c.field("action_ani_emoticon", &R::action_ani_emoticon);
    for (const char* line : {"ment1", "ment2", "ment3"})
        c.field(line, &R::mentList, [](const Json& cell, auto& lines) { readCell(cell, lines.emplace_back()); });
    c.field("ment_complete", &R::ment_complete);
    c.field("idle_weapon", &R::idle_weapon);
    c.field("idle_weapon01", &R::idle_weapon01);
    c.field("idle_weapon02", &R::idle_weapon02);
    c.field("action_weapon", &R::action_weapon);
    c.field("action_weapon01", &R::action_weapon01);
    c.field("action_weapon02", &R::action_weapon02);
}
Table<s_CitizenNpcData>
    citizenDataList({"CitizenNpcData", &s_CitizenNpcData::index, Repeated::Kept, {}, dropUnsaidLines});

void s_CitizenMentData::columns(Columns<s_CitizenMentData>& c)
{
    using R = s_CitizenMentData;
    c.field("index", &R::index);
    c.field("type", &R::type);
    c.field("level", &R::level);
    c.field("ment", &R::ment);
}
Table<s_CitizenMentData> citizenMentList({"CitizenMentData", &s_CitizenMentData::index});

void s_FieldUnitChar::columns(Columns<s_FieldUnitChar>& c)
{
    using R = s_FieldUnitChar;
    c.field("unit_index", &R::unit_index).leadsTo(_fieldUnit_DB, &R::unit_index);
    c.field("char_index", &R::char_index);
    c.field("char_name", &R::char_name);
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
