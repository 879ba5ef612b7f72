// What the game server is asked about the chat: its past, and what members share there.
#pragma once

#include "guild/guild_records.h"
#include "net/asker.h"

namespace quillhaven
{

// Who asks hears of it once the lines are there and the town is quiet.
void DBSend_GuildChatList(const Asker&);

// The player takes their share of a member's battle pass. Who asks hears of it once they have it.
void DBSend_GuildChatBattlePassReward(const s_chatData&, const Asker&);

} // namespace quillhaven
