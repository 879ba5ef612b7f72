// Asks the server for notices, and whether this player may play.
#pragma once

#include "net/server_modes.h"
#include "net/server_scripts.h"

namespace quillhaven
{

void DBSend_InGameNotice(e_ServerPHPType, bool checkBanStateOnly); // the login asks so, and shows no notices
void DBCallBack_InGameNotice(const Answer&);

void TellMaintenance(); // and ends the game

extern const std::vector<ServerMode> inGameNoticeModes;

} // namespace quillhaven
