// The small modes by which game and server keep in step.
#pragma once

#include "core/game.h"
#include "engine/answer.h"
#include "engine/time_values.h"

namespace quillhaven
{

void DBSend_Get_ServerInfo(bool resetTotSecond); // asks for the server's time
void DBCallBack_Get_Server_Info(const Answer&);
// Other answers bring it, too: "270303120000". The milliseconds may be missing.
void TakeServerTime(const Answer& time, const Answer& milliseconds = {}, Duration onItsWay = {});

void DBSend_Snd_GameLive();      // "still here"
void DBSend_UserLoginHistory();  // once a town entry
void DBSend_SetServerLanguage(); // in which it writes to the player

} // namespace quillhaven
