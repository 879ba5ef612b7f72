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
    c.fields<&R::conv_num, &R::ui_ok, &R::ani_only, &R::kind>();
    c.keys<&R::character>(charAllDataTable);
    c.field<&R::character_name>();
    c.at(7);
    c.fields<&R::body, &R::character_ani, &R::character_ani_loop, &R::contents, &R::back, &R::ui, &R::ani, &R::Prefab,
             &R::Prefab_time, &R::choice1, &R::choice1_jumpto, &R::choice2, &R::choice2_jumpto, &R::reward_kind,
             &R::reward_value, &R::reward_amount, &R::trigger, &R::trigger_kind, &R::trigger_value, &R::jumpto,
             &R::conv_time, &R::back_ok, &R::back_x, &R::back_z>();
    c.field<&R::characterScale>(readScale);
    c.fields<&R::skip_jumpto, &R::custom_event_name>();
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
