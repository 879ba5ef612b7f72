// What the members of the player's guild have to say: to newcomers, to the player, about this and that. The words stand
// in the table "server/guild_talk"; nobody repeats themselves while there is anything else to say.
#pragma once

#include "server/guild/hall.h"

namespace quillhaven
{

void hearPlayer(Account&, const Folder& tables, const GuildLine& said);

// As time passes. True: the account has changed.
bool letMembersTalk(Account&, const Folder& tables);

bool isOpenShare(const Account& player, const GuildLine&); // in a member's pass: what it holds waits for the player

} // namespace quillhaven
