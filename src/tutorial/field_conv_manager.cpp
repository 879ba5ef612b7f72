#include "tutorial/field_conv_manager.h"

#include <algorithm>

#include "data/game_data_manager.h"
#include "data/table_reading.h"
#include "engine/text.h"
#include "heroes/hero_tables.h"

namespace quillhaven
{

namespace
{

void readScale(const Json& cell, float& scale)
{
    if (cell != "")
        readCell(cell, scale);
}

} // namespace

void FieldConvData_DB::columns(Columns<FieldConvData_DB>& c)
{
    using R = FieldConvData_DB;
    c.field("conv_num", &R::conv_num);
    c.field("ui_ok", &R::ui_ok);
    c.field("ani_only", &R::ani_only);
    c.field("kind", &R::kind);
    c.field("character", &R::character).leadsTo(charAllDataTable, &R::character);
    c.field("character_name", &R::character_name);
    c.at(7).field("body", &R::body);
    c.field("character_ani", &R::character_ani);
    c.field("character_ani_loop", &R::character_ani_loop);
    c.field("contents", &R::contents);
    c.field("back", &R::back);
    c.field("ui", &R::ui);
    c.field("ani", &R::ani);
    c.field("Prefab", &R::Prefab);
    c.field("Prefab_time", &R::Prefab_time);
    c.field("choice1", &R::choice1);
    c.field("choice1_jumpto", &R::choice1_jumpto);
    c.field("choice2", &R::choice2);
    c.field("choice2_jumpto", &R::choice2_jumpto);
    c.field("reward_kind", &R::reward_kind);
    c.field("reward_value", &R::reward_value);
    c.field("reward_amount", &R::reward_amount);
    c.field("trigger", &R::trigger);
    c.field("trigger_kind", &R::trigger_kind);
    c.field("trigger_value", &R::trigger_value);
    c.field("jumpto", &R::jumpto);
    c.field("conv_time", &R::conv_time);
    c.field("back_ok", &R::back_ok);
    c.field("back_x", &R::back_x);
    c.field("back_z", &R::back_z);
    c.field("characterScale", &R::characterScale, readScale);
    c.field("skip_jumpto", &R::skip_jumpto);
    c.field("custom_event_name", &R::custom_event_name);
}

s_RewardItemData FieldConvData_DB::Reward() const
{
    return {.reward_kind = e_RewardType(reward_kind), .reward_value = reward_value, .reward_amount = reward_amount};
}

Table<FieldConvData_DB>* FieldConvManager::FileWith(int num)
{
    const auto& areas = GameDataManager::Instance()->convAreaList;
    const auto area = std::ranges::find_if(
        areas, [num](const s_ConvArea& one) { return one.startConvAreaIndex <= num && num <= one.endConvAreaIndex; });
    if (area == areas.end() || area->startConvAreaIndex < 1)
        return nullptr;
    const std::string file = formatText("conv_{0}_{1}", area->startConvAreaIndex, area->endConvAreaIndex);
    const TableForm<FieldConvData_DB> form{file, &FieldConvData_DB::conv_num, Repeated::FirstWins};
    return &_fieldConv_DB.try_emplace(area->startConvAreaIndex, form).first->second;
}

const FieldConvData_DB* FieldConvManager::ConvDataByNum(int num)
{
    Table<FieldConvData_DB>* file = FileWith(num);
    return file ? file->search(num) : nullptr;
}

} // namespace quillhaven
