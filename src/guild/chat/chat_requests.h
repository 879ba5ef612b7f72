// What the game server is asked about the chat: its past, and what members share there.
#pragma once

#include "guild/guild_records.h"
#include "net/pending_answer.h"

namespace quillhaven
{

PendingAnswer DBSend_GuildChatList();

// The player takes their share of a member's battle pass; false when there is none any more.
Pending<bool> DBSend_GuildChatBattlePassReward(const s_chatData&);

} // namespace quillhaven
