// What the game server is asked about the chat's past.
#pragma once

#include <string>

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

// The named method of the asker is told with how many lines there were before.
void DBSend_GuildChatList(Ref<Object> asker, std::string method);

} // namespace quillhaven
