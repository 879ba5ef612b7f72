// What the server is asked about the town and what stands in it.
#pragma once

#include <string>

#include "net/server_modes.h"
#include "net/server_scripts.h"

namespace quillhaven
{

void DBSend_Get_Funit(e_ServerPHPType, bool netLock = false);
void DBCallBack_Get_Funit(const Answer&);
void DBSend_GetUserInventory(e_ServerPHPType); // buildings in storage
void DBCallBack_GetUserInventory(const Answer&);
void DBCallBack_RemoveObject(const Answer&); // an adventure's hero has cleared the way, and found something

void DBSend_Set_FUnitUnlock(e_ServerPHPType, int unitIndex);                         // an event has opened this kind
void DBSend_GetQhState(e_ServerPHPType, const std::string& unitGuid, int unitIndex); // the tutorial has led there

extern const std::vector<ServerMode> unitModes;

} // namespace quillhaven
