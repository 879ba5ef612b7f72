// Asks the server for notices, and whether this player may play.
#pragma once

#include "core/game.h"
#include "engine/answer.h"

namespace quillhaven
{

void DBSend_InGameNotice(bool checkBanStateOnly); // the login asks so, and shows no notices
void DBCallBack_InGameNotice(const Answer&);

void TellMaintenance(); // and ends the game

} // namespace quillhaven
