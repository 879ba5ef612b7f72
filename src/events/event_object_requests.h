// What the server is asked about the places in the town where something can be done.
#pragma once

#include "engine/ref.h"
#include "net/server_modes.h"
#include "net/server_scripts.h"
#include "user/records/materials.h"

namespace quillhaven
{

class HVEventObjectScript;
struct s_MapEventObj;

void DBSend_Get_EventUnit(e_ServerPHPType, bool netLock = false);

// One has come a step further: what that took, and another one that it brings forth; an empty record for none.
void DBSend_Get_UpdateStep(e_ServerPHPType, const s_MapEventObj& tmpEventObj, const s_MapEventObj& makeMapData,
                           std::vector<s_MaterialInven> useMtrl, bool netLock = false);

// What a step gives, when the player has the choice.
void DBSend_EventStepRewardState(e_ServerPHPType, int reward, int rewardType);

void DBSend_GetTreasureReward(e_ServerPHPType, int userMapIndex, int eventIndex, int rewardIndex,
                              Ref<HVEventObjectScript> box); // which is told what is in it

extern const std::vector<ServerMode> eventObjectModes;

} // namespace quillhaven
