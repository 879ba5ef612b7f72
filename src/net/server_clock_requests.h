// The small modes by which game and server keep in step.
#pragma once

#include "core/game.h"
#include "engine/answer.h"

namespace quillhaven
{

void DBSend_Get_ServerInfo(bool resetTotSecond); // asks for the server's time
void DBCallBack_Get_Server_Info(const Answer&);
void TakeServerTime(const Answer& time); // other answers bring it, too; an empty text does not

void DBSend_Snd_GameLive();      // "still here"
void DBSend_UserLoginHistory();  // once a town entry
void DBSend_SetServerLanguage(); // in which it writes to the player

} // namespace quillhaven
