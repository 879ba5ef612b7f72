// What the server keeps of the places in the town where something can be done.
#pragma once

#include "engine/ref.h"
#include "events/hv_event_objects_manager.h"
#include "net/server_modes.h"
#include "net/server_scripts.h"
#include "user/records/materials.h"

namespace engine
{
class Object;
}

namespace quillhaven
{

void DBSend_Get_EventUnit(e_ServerPHPType, bool netLock = false);
void DBCallBack_Get_EventUnit(const Answer&);

// One has come further, with these materials, and may have made a new one. One such request at a time, see
// HVEventObjectsManager::waitDbSendData.
void DBSend_Get_UpdateStep(e_ServerPHPType, const s_MapEventObj& changed, const s_MapEventObj& made,
                           const std::vector<s_MaterialInven>& used, bool netLock);
void DBCallBack_Get_UpdateStep(const Answer&);

void DBSend_GetTreasureReward(e_ServerPHPType, int userMapIndex, int eventIndex, int rewardIndex,
                              const Ref<Object>& box); // of treasure, which then opens
void DBCallBack_GetTreasureReward(const Answer&);

extern const std::vector<ServerMode> eventObjectModes;

} // namespace quillhaven
