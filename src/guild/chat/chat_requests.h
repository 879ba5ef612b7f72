// What the game server is asked about the chat: its past, and what members share there.
#pragma once

#include <string>

#include "core/game.h"
#include "engine/object.h"
#include "guild/guild_records.h"

namespace quillhaven
{

// The named method of the asker is called once the lines are there and the town is quiet.
void DBSend_GuildChatList(Ref<Object> asker, std::string method);

// The player takes their share of a member's battle pass. The method is called once they have it.
void DBSend_GuildChatBattlePassReward(const s_chatData&, Ref<Object> asker, std::string method);

} // namespace quillhaven
