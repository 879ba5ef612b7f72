#include "quests/quest_tables.h"
#include "data/table_reading.h"

#include "production/storehouse/material_tables.h"
#include "town/units/unit_tables.h"

namespace quillhaven
{

void s_QuestData::columns(Columns<s_QuestData>& c)
{
    using R = s_QuestData;
    c.field("quest_index", &R::quest_index);
    c.field("title", &R::title);
    c.field("subject", &R::subject);
    c.field("level", &R::level);
    c.field("icon", &R::icon);
    c.field("reward_kind", &R::reward_kind);
    c.field("reward_value", &R::reward_value);
    c.field("reward_amount", &R::reward_amount);
    c.field("quest1_subject", &R::quest1_subject);
    c.field("quest1_img", &R::quest1_img);
    c.field("quest1_kind", &R::quest1_kind);
    c.field("quest1_value", &R::quest1_value);
    c.field("quest1_amount", &R::quest1_amount);
    c.field("cash_comp", &R::cash_comp);
    c.field("quest1_cash", &R::quest1_cash);
    c.field("quest1_link", &R::quest1_link);
    c.field("jump_to_quest", &R::jump_to_quest).leadsTo(questAllData, &R::jump_to_quest);
    c.field("start_conv", &R::start_conv);
    c.field("jump_to_conv", &R::jump_to_conv);
    c.field("quest_type", &R::quest_type);
    c.field("char_img", &R::char_img);
    c.field("char_name", &R::char_name);
    c.field("char_reverse", &R::char_reverse);
    c.field("line", &R::line);
    c.field("char_model", &R::char_model);
    c.field("get_ani", &R::get_ani);
    c.field("normal_ani", &R::normal_ani);
    c.field("complete_ani", &R::complete_ani);
    c.field("step", &R::step);
}
Table<s_QuestData> questAllData({"quest_data", &s_QuestData::quest_index, Repeated::Malformed, {"0"}});

void s_AchieveData::columns(Columns<s_AchieveData>& c)
{
    using R = s_AchieveData;
    c.field("archiv_index", &R::archiv_index);
    c.field("archiv_sub_index", &R::archiv_sub_index);
    c.field("archiv_kind", &R::archiv_kind);
    c.field("archiv_target", &R::archiv_target);
    c.field("archiv_sub_target", &R::archiv_sub_target);
    c.field("archiv_value", &R::archiv_value);
    c.field("archiv_title", &R::archiv_title);
    c.field("archiv_subject", &R::archiv_subject);
    c.field("archiv_icon", &R::archiv_icon);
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
    c.field("mastery_reward_type", &s_MasteryRewardData::mastery_reward_type);
    c.field("mastery_reward_amount", &s_MasteryRewardData::mastery_reward_amount);
}

void s_MasteryNeedMtrl::columns(Columns<s_MasteryNeedMtrl>& c)
{
    using R = s_MasteryNeedMtrl;
    c.field("need_mtrl_slotnum", &R::need_mtrl_slotnum).leadsTo(materialAllData, &R::need_mtrl_slotnum);
    c.field("need_mtrl_amount", &R::need_mtrl_amount);
}

void s_MasteryNeedMtrlStepData::columns(Columns<s_MasteryNeedMtrlStepData>& c)
{
    c.rest("masteryNeedMtrlList", &s_MasteryNeedMtrlStepData::masteryNeedMtrlList);
}

void s_MasteryNeedMtrlGradeData::columns(Columns<s_MasteryNeedMtrlGradeData>& c)
{
    c.rest("masteryNeedMtrlStepDataList", &s_MasteryNeedMtrlGradeData::masteryNeedMtrlStepDataList);
}

void s_MasteryData::columns(Columns<s_MasteryData>& c)
{
    using R = s_MasteryData;
    c.field("unit_index", &R::unit_index).leadsTo(_fieldUnit_DB, &R::unit_index);
    c.field("unit_att_type", &R::unit_att_type);
    c.field("masteryRewardDataList", &R::masteryRewardDataList);
    c.field("masteryNeedMtrlGradeDataList", &R::masteryNeedMtrlGradeDataList);
    c.field("sortNum", &R::sortNum);
    c.field("masteryLevel", &R::masteryLevel);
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
    c.field("index", &s_MasteryGoldData::index);
    c.field("gold", &s_MasteryGoldData::gold);
}
Table<s_MasteryGoldData> masteryGoldAllData({"masteryGold"});

} // namespace quillhaven
