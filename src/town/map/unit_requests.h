// What the server is asked about the town and what stands in it.
#pragma once

#include "net/server_modes.h"
#include "net/server_scripts.h"

namespace quillhaven
{

void DBSend_Get_Funit(e_ServerPHPType, bool netLock = false);
void DBCallBack_Get_Funit(const Answer&);
void DBSend_GetUserInventory(e_ServerPHPType); // buildings in storage
void DBCallBack_GetUserInventory(const Answer&);

extern const std::vector<ServerMode> unitModes;

} // namespace quillhaven
