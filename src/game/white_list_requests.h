// Asks whether this device may play while the servers are closed to others.
#pragma once

#include <string>

#include "net/server_modes.h"
#include "net/server_scripts.h"

namespace quillhaven
{

void DBSend_WhiteInfo(e_ServerPHPType, const std::string& address, const std::string& socialId, int pingPong);
void DBCallBack_WhiteInfo(const Answer&);

extern const std::vector<ServerMode> whiteListModes;

} // namespace quillhaven
