// Where the player stands with a place on a dungeon's board, and with the stage that it holds.
#pragma once

#include <string>
#include <vector>

#include "data/reward_item.h"
#include "engine/time_values.h"

namespace quillhaven
{

struct s_UserDungeonStageData
{
    enum Outcome
    {
        Open, // nobody has come back yet
        Succeeded,
        Failed,
    };

    int slotIndex = 0;
    int stageIndex = 0;   // 0: the place is empty
    int requireIndex = 0; // what heroes must be to go; 0: anybody may

    std::vector<int> heroIndexList;  // who was sent
    int stagePlayTime = 0;           // seconds that they need, without what their skills save
    Instant stageEndTime_DateTime;   // not set: nobody is on the way
    Instant stageDelayTime_DateTime; // nobody may go before; not set: at once
    int stageEndTime() const;        // seconds left until then; 0 once it is over
    int stageDelayTime() const;

    int stageType = Open; // how the expedition ends: the server knows it from the start
    int rewardRank = 0;   // 0 "A", 1 "S", 2 "SS"
    std::vector<s_RewardItemData> rewardItemList;
    std::vector<std::string> rewardRateList; // for each reward: how often it is given, or the grade of a hero
    int event_hero_buff_count = 0;           // what heroes of the season add to each
};

} // namespace quillhaven
