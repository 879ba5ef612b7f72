// How the player's tower of bricks stands today.
#pragma once

#include <vector>

#include "data/reward_item.h"
#include "engine/time_values.h"

namespace quillhaven
{

struct s_UserTowerGameData
{
    int playCount = 0;         // free games left; those that were paid for take it below 0
    int floorLevel = 0;        // of 3, each with 100 floors
    int rewardServerIndex = 0; // rewards taken, on all levels
    int replayCount = 0, continuCount = 0;
    std::vector<int> replayGoldPrice, continuCashPrice; // of the first, the second ...
    int blockSpeed = 0, blockAlpha = 0;
    int saveFloorStep = 0;
    int todayTopFloor = 0;
    int fieldUnitFloor = 0; // as the town shows it
    std::vector<s_RewardItemData> rewardItemList;
    bool adViewability = false;
    Instant gameResetTime;
};

} // namespace quillhaven
