// What the server is asked about invited friends.
#pragma once

#include <string_view>

#include "net/pending_answer.h"

namespace quillhaven
{

void DBSend_FriendAddEventInfo();
PendingAnswer DBSend_FriendAddCode(std::string_view code); // that of the friend who told the player of the game
Pending<bool> DBSend_FriendAddReward(int step);            // from 1; whether it is on its way

} // namespace quillhaven
