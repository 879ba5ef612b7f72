// What the server is asked about the town and what stands in it.
#pragma once

#include <string>

#include "core/game.h"
#include "data/reward_item.h"
#include "engine/answer.h"
#include "net/pending_answer.h"

namespace quillhaven
{

// As the server tells with what lies in storage.
struct StorageRules
{
    bool keepsRoads = false; // that were sold: they can be laid again
};

PendingAnswer DBSend_Get_Funit(bool netLock = false);
void DBCallBack_Get_Funit(const Answer&);
PendingAnswer DBSend_GetUserInventory();                    // buildings in storage
void AskForBuildings(const std::vector<s_RewardItemData>&); // the server has put theirs into storage
void DBCallBack_GetUserInventory(const Answer&);
void DBCallBack_RemoveObject(const Answer&); // an adventure's hero has cleared the way, and found something

void DBSend_Set_FUnitUnlock(int unitIndex);                         // an event has opened this kind
void DBSend_GetQhState(const std::string& unitGuid, int unitIndex); // the tutorial has led there

} // namespace quillhaven
