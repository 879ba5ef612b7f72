// What the members of a guild do for it. The guild itself is still to come.
#pragma once

#include "engine/files.h"
#include "engine/time_values.h"
#include "server/account.h"

namespace quillhaven
{

struct Deed;

// Of the player: harvests, expeditions, and whatever else counts for quests.
inline void countForGuild(Account&, const Folder& /*tables*/, const Deed&)
{}

// Of the others, since the last time.
inline void letMembersAct(Account&, const Folder& /*tables*/, Instant /*now*/)
{}

} // namespace quillhaven
