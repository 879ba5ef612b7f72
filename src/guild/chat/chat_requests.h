// What the game server is asked about the chat: its past, and what members share there.
#pragma once

#include "guild/guild_records.h"
#include "net/pending_answer.h"

namespace quillhaven
{

// As the server tells with the guild.
struct ChatRules
{
    bool areLinesCounted = false; // by the chat as by the list of its past, and each is told back as it was said
};

PendingAnswer DBSend_GuildChatList();

// The player takes their share of a member's battle pass; false when there is none any more.
Pending<bool> DBSend_GuildChatBattlePassReward(const s_chatData&);

} // namespace quillhaven
