// What the server is asked about the places in the town where something can be done.
#pragma once

#include "data/reward_item.h"
#include "net/pending_answer.h"
#include "user/records/materials.h"

namespace quillhaven
{

struct s_MapEventObj;

PendingAnswer DBSend_Get_EventUnit(bool netLock = false);

// One has come a step further: what that took, and another one that it brings forth; an empty record for none.
void DBSend_Get_UpdateStep(const s_MapEventObj& tmpEventObj, const s_MapEventObj& makeMapData,
                           std::vector<s_MaterialInven> useMtrl, bool netLock = false);

// What a step gives, when the player has the choice.
PendingAnswer DBSend_EventStepRewardState(int reward, int rewardType);

// What is in that box.
Pending<std::vector<s_RewardItemData>> DBSend_GetTreasureReward(int userMapIndex, int eventIndex, int rewardIndex);

} // namespace quillhaven
