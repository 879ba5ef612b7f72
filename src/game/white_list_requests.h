// Asks whether this device may play while the servers are closed to others.
#pragma once

#include <string>

#include "core/game.h"
#include "engine/answer.h"

namespace quillhaven
{

void DBSend_WhiteInfo(const std::string& address, const std::string& socialId, int pingPong);
void DBCallBack_WhiteInfo(const Answer&);

} // namespace quillhaven
