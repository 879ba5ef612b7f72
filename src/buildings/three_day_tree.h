// The three-day tree. Once planted it gives three times, with a rest before the second and the third, and each time it
// is taller.
#pragma once

#include "data/reward_item.h"
#include "net/pending_answer.h"

namespace quillhaven
{

inline constexpr int threeDayTree = 635, threeDayGifts = 3;

void DBSend_ThreeEvent(); // how far the player's tree is; the HUD shows it from then on
Pending<s_RewardItemData> DBSend_ThreeEventReward(int step);

} // namespace quillhaven
