// How far the player has come in an achievement.
#pragma once

#include "quests/quest_tables.h"

namespace quillhaven
{

struct s_UserAchieveData
{
    int achieveIndex = 0, achieveSubIndex = 0; // step 0 only counts
    int64_t progress = 0;
    int achieveRewardComplete = 0; // 1: the reward has been taken
    int uiActive = 0;              // 1: of the achievement's steps, this one is listed
    int showNoti = 0;              // 1: the player was told that it is reached
    std::vector<s_RewardItemData> rewardDataList;
    s_AchieveData achieveDBData;

    bool IsReached() const { return progress >= achieveDBData.archiv_value; }
};

// As the game platform knows it.
struct s_GoogleAchieveData
{
    std::string id;
    int64_t value = 0; // the counter unlocks it here
};

} // namespace quillhaven
