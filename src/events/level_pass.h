// Rewards for levels, and more of them for those who bought the pass.
// The feature itself is still to come.
#pragma once

#include "data/table.h"
#include "user/records/level_pass.h"

namespace quillhaven
{

extern Table<sLevelPassData> gLevelPassDatas;             // in the order in which they are shown
extern Table<sLevelPassRewardData> gLevelPassRewardDatas; // by their place in the table, from 0

bool IsBuyLevelPass(int package);
inline bool IsShowLevelPass()
{
    return false;
}
inline bool IsEnableLevelPassReward()
{
    return false;
}
void ClearLevelPassData(); // the next player has taken no rewards yet

} // namespace quillhaven
