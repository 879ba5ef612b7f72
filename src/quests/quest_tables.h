// What a building's workers can learn, step by step, and what that brings.
#pragma once

#include "data/table.h"

namespace quillhaven
{

TableList questTables();

struct s_MasteryRewardData
{
    int mastery_reward_type = 0; // 1 experience, 2 material
    int mastery_reward_amount = 0;

    static void columns(Columns<s_MasteryRewardData>&);
};

struct s_MasteryNeedMtrl
{
    int need_mtrl_slotnum = 0; // the material
    int need_mtrl_amount = 0;

    static void columns(Columns<s_MasteryNeedMtrl>&);
};

struct s_MasteryNeedMtrlStepData
{
    std::vector<s_MasteryNeedMtrl> masteryNeedMtrlList;

    static void columns(Columns<s_MasteryNeedMtrlStepData>&);
};

struct s_MasteryNeedMtrlGradeData
{
    std::vector<s_MasteryNeedMtrlStepData> masteryNeedMtrlStepDataList;

    static void columns(Columns<s_MasteryNeedMtrlGradeData>&);
};

struct s_MasteryData
{
    int unit_index = 0, unit_att_type = 0;
    std::vector<s_MasteryRewardData> masteryRewardDataList;
    std::vector<s_MasteryNeedMtrlGradeData> masteryNeedMtrlGradeDataList;
    int sortNum = 0, masteryLevel = 0;

    static void columns(Columns<s_MasteryData>&);
};
extern Table<s_MasteryData> masteryDataAllData;

// What a step costs, by the player's mastery.
struct s_MasteryGoldData
{
    int index = 0, gold = 0;

    static void columns(Columns<s_MasteryGoldData>&);
};
extern Table<s_MasteryGoldData> masteryGoldAllData;

} // namespace quillhaven
