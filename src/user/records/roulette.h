// The wheel of fortune, as it stands for the player today.
#pragma once

#include "data/reward_item.h"
#include "engine/time_values.h"

namespace quillhaven
{

struct s_UserRoulretteData
{
    bool isTold = false;       // it is asked for once the town is open
    int roulretteUseCount = 0; // free turns
    std::vector<s_RewardItemData> rewardItemList;
    int roulretteStarCount = 0, roulretteStarTotalGold = 0;
    int roulretteCashUseCount = 0;
    std::vector<int> cashPrice, starPrice;
    int roulretteState = 0;
    int adViewability = 0;
    Instant rouletteResetTime;

    int CashPrice(int bought) const;   // of the turn after so many; the last price holds for all later ones
    void RoulretteUseCount(int count); // the town shows it while there is one
};

} // namespace quillhaven
