#include "quests/quest_tables.h"

#include "production/material_tables.h"
#include "town/map/unit_tables.h"

namespace quillhaven
{

TableList questTables()
{
    return {&masteryDataAllData, &masteryGoldAllData};
}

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
    c.field("unit_index", &R::unit_index).leadsTo(fieldUnit_DB, &R::unit_index);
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
