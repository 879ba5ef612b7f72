// The small modes by which game and server keep in step.
#pragma once

#include "net/server_modes.h"
#include "net/server_scripts.h"

namespace quillhaven
{

void DBSend_Get_ServerInfo(e_ServerPHPType, bool resetTotSecond); // asks for the server's time
void DBCallBack_Get_Server_Info(const Answer&);
void TakeServerTime(const Answer& time); // other answers bring it, too; an empty text does not

void DBSend_Snd_GameLive(e_ServerPHPType);      // "still here"
void DBSend_UserLoginHistory(e_ServerPHPType);  // once a town entry
void DBSend_SetServerLanguage(e_ServerPHPType); // in which it writes to the player

extern const std::vector<ServerMode> serverClockModes;

} // namespace quillhaven
