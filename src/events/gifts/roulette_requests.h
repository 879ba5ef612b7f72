// Turns of the wheel of fortune.
#pragma once

#include "data/reward_item.h"

namespace quillhaven
{

void DBSend_RouletteCash(e_RewardType currency); // buys a turn, for cash or for stars, and takes it
void DBSend_RouletteReward();                    // takes a turn

} // namespace quillhaven
