// Quests, achievements, and what a building's workers can learn, step by step.
#pragma once

#include "data/reward_item.h"
#include "data/table.h"

namespace quillhaven
{

enum class e_QuestState
{
    Quest_None,
    Quest_New,
    Quest_Ing,
    Quest_Complete,
};

struct s_QuestData
{
    int quest_index = 0;
    std::string title, subject, icon;
    int quest_type = 0;     // 0 and others are handed over in different ways
    int line = 0, step = 0; // one quest of a line runs at a time
    int level = 0;          // the player needs it
    int jump_to_quest = 0;  // the next one; 0: none
    int start_conv = 0, jump_to_conv = 0;

    e_RewardType reward_kind = e_RewardType::None;
    int reward_value = 0, reward_amount = 0;

    // What is to be done
    std::string quest1_subject, quest1_img;
    int quest1_kind = 0; // see eMissionKind
    int quest1_value = 0, quest1_amount = 0;
    int quest1_link = 0;                // where the player can do it
    int cash_comp = 0, quest1_cash = 0; // above 0: can be done at once for cash

    // Who asks for it
    std::string char_img, char_name, char_model, get_ani, normal_ani, complete_ani;
    int char_reverse = 0; // 1: looks the other way

    // How far the player has come
    int quest_complete_amount = 0;
    e_QuestState questMarkState = e_QuestState::Quest_None;

    static void columns(Columns<s_QuestData>&);
};
extern Table<s_QuestData> questAllData;

// A step of an achievement. Step 0 only counts.
struct s_AchieveData
{
    int archiv_index = 0, archiv_sub_index = 0;
    int archiv_kind = 0; // see e_ArchiveKind
    int archiv_target = 0, archiv_sub_target = 0;
    int archiv_value = 0; // so much completes the step
    std::string archiv_title, archiv_subject, archiv_icon;

    static void columns(Columns<s_AchieveData>&);
};
extern Table<s_AchieveData> archiveAllData;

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
