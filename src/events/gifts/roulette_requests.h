// Turns of the wheel of fortune.
#pragma once

#include "data/reward_item.h"
#include "net/pending_answer.h"

namespace quillhaven
{

PendingAnswer DBSend_RouletteCash(e_RewardType currency); // buys a turn, for cash or for stars
PendingAnswer DBSend_RouletteVideo();                     // one for a video

struct RouletteTurn
{
    int slot = 0; // at which it stops
    s_RewardItemData prize;
};
Pending<RouletteTurn> DBSend_RouletteReward(); // takes one

} // namespace quillhaven
