// What the server is asked about the help that friends give one another. What it pays is the player's at once, also
// when whoever asked has gone.
#pragma once

#include <cstdint>
#include <string>

#include "core/game.h"
#include "data/reward_item.h"
#include "net/pending_answer.h"

namespace quillhaven
{

// In a friend's town
PendingAnswer DBSend_GetFriendCareInfo(int64_t host, int careType, bool netLock); // 0: by day, 1: at night
void DBSend_GetFriendCareCnt(int64_t host, int careCount, int adCount);
void DBSend_NightActionStart(int64_t host);                                  // the player goes to play there
Pending<s_RewardItemData> DBSend_FriendUnexpectCnt(int64_t host, int count); // monsters are driven off
PendingAnswer DBSend_FriendLikeCount();

// At home
PendingAnswer DBSend_GetHomeCareList();
Pending<s_RewardItemData> DBSend_GetFriendMyCareReward(int64_t helper, int careType);

} // namespace quillhaven
