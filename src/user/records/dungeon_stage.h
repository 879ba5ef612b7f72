// A stage of a dungeon that the player has reached.
#pragma once

#include <string>
#include <vector>

#include "data/reward_item.h"

namespace quillhaven
{

// Where the player stands with a stage of a board.
struct s_UserDungeonStageData
{
    int slotIndex = 0, stageIndex = 0;
    int stageType = 0; // how the last expedition ended; 0: none has, 1: its reward waits, 2: it has failed
    std::vector<s_RewardItemData> rewardItemList;
    std::vector<std::string> rewardRateList; // for each reward: how often it is given, or the grade of a hero
    int event_hero_buff_count = 0;           // what heroes of the season add to each
};

} // namespace quillhaven
