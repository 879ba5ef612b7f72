// What the server is asked about the fog.
#pragma once

#include "net/server_modes.h"
#include "net/server_scripts.h"

namespace quillhaven
{

void DBSend_GetFieldFog_User(e_ServerPHPType);
void DBCallBack_GetFieldFog_User(const Answer&);
void DBSend_SetFieldFogState(e_ServerPHPType, int area, int cash_type); // with the list of materials as its price
void DBCallBack_SetFieldFogState(const Answer&);

extern const std::vector<ServerMode> fogModes;

} // namespace quillhaven
