#include "quests/quest_tables.h"
#include "data/table_reading.h"

#include "production/storehouse/material_tables.h"
#include "town/units/unit_tables.h"

namespace quillhaven
{

void s_QuestData::columns(Columns<s_QuestData>& c)
{
    using R = s_QuestData;
    c.fields<&R::quest_index, &R::title, &R::subject, &R::level, &R::icon, &R::reward_kind, &R::reward_value,
             &R::reward_amount, &R::quest1_subject, &R::quest1_img, &R::quest1_kind, &R::quest1_value,
             &R::quest1_amount, &R::cash_comp, &R::quest1_cash, &R::quest1_link>();
    c.keys<&R::jump_to_quest>(questAllData);
    c.fields<&R::start_conv, &R::jump_to_conv, &R::quest_type, &R::char_img, &R::char_name, &R::char_reverse, &R::line,
             &R::char_model, &R::get_ani, &R::normal_ani, &R::complete_ani, &R::step>();
    c.pictures<&R::icon, &R::quest1_img, &R::char_img>();
}
Table<s_QuestData> questAllData({"quest_data", &s_QuestData::quest_index, Repeated::Malformed, {"0"}});

void s_AchieveData::columns(Columns<s_AchieveData>& c)
{
    using R = s_AchieveData;
    c.fields<&R::archiv_index, &R::archiv_sub_index, &R::archiv_kind, &R::archiv_target, &R::archiv_sub_target,
             &R::archiv_value, &R::archiv_title, &R::archiv_subject, &R::archiv_icon>();
    c.pictures<&R::archiv_icon>();
}

namespace
{

void letCountersRun(std::vector<s_AchieveData>& steps)
{
    for (s_AchieveData& step : steps)
        if (step.archiv_sub_index == 0)
            step.archiv_value = std::numeric_limits<int>::max();
}

} // namespace

Table<s_AchieveData> archiveAllData({"ArchiveHV", &s_AchieveData::archiv_index, Repeated::Kept, {}, letCountersRun});

void s_MasteryRewardData::columns(Columns<s_MasteryRewardData>& c)
{
    c.fields<&s_MasteryRewardData::mastery_reward_type, &s_MasteryRewardData::mastery_reward_amount>();
}

void s_MasteryNeedMtrl::columns(Columns<s_MasteryNeedMtrl>& c)
{
    using R = s_MasteryNeedMtrl;
    c.keys<&R::need_mtrl_slotnum>(materialAllData);
    c.field<&R::need_mtrl_amount>();
}

void s_MasteryNeedMtrlStepData::columns(Columns<s_MasteryNeedMtrlStepData>& c)
{
    c.rest<&s_MasteryNeedMtrlStepData::masteryNeedMtrlList>();
}

void s_MasteryNeedMtrlGradeData::columns(Columns<s_MasteryNeedMtrlGradeData>& c)
{
    c.rest<&s_MasteryNeedMtrlGradeData::masteryNeedMtrlStepDataList>();
}

void s_MasteryData::columns(Columns<s_MasteryData>& c)
{
    using R = s_MasteryData;
    c.keys<&R::unit_index>(_fieldUnit_DB);
    c.fields<&R::unit_att_type, &R::masteryRewardDataList, &R::masteryNeedMtrlGradeDataList, &R::sortNum,
             &R::masteryLevel>();
}

namespace
{

// Needs without a material, steps without needs, grades without steps: their places count as levels.
void dropEmpty(std::vector<s_MasteryData>& masteries)
{
    for (s_MasteryData& mastery : masteries)
    {
        std::erase_if(mastery.masteryRewardDataList,
                      [](const auto& reward) { return reward.mastery_reward_type <= 0; });
        std::erase_if(mastery.masteryNeedMtrlGradeDataList, [](auto& grade) {
            std::erase_if(grade.masteryNeedMtrlStepDataList, [](auto& step) {
                std::erase_if(step.masteryNeedMtrlList, [](const auto& need) { return need.need_mtrl_slotnum <= 0; });
                return step.masteryNeedMtrlList.empty();
            });
            return grade.masteryNeedMtrlStepDataList.empty();
        });
    }
}

} // namespace

Table<s_MasteryData> masteryDataAllData({"mastery", &s_MasteryData::unit_index, Repeated::Malformed, {}, dropEmpty});

void s_MasteryGoldData::columns(Columns<s_MasteryGoldData>& c)
{
    c.fields<&s_MasteryGoldData::index, &s_MasteryGoldData::gold>();
}
Table<s_MasteryGoldData> masteryGoldAllData({"masteryGold"});

} // namespace quillhaven
