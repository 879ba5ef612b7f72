// What the server is asked about the player's own guild.
#pragma once

#include "net/pending_answer.h"

namespace quillhaven
{

enum class GuildDataFor // what follows the answer
{
    Town,    // it has loaded
    House,   // the player has touched it
    Floor,   // who has asked shows it
    Members, // their list waits for it
};

PendingAnswer DBSend_GetUserGuildData(GuildDataFor, bool netLock = true);
PendingAnswer DBSend_MyGuildId();
void DBSend_CheckGuildMaster();
void DBSend_OutGuild();

bool BeginToLead(int guild); // 0: none. False: so it was before

} // namespace quillhaven
