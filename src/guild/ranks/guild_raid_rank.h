// The guilds of the league by their points in the raid.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "guild/raid/guild_raids.h"

namespace quillhaven
{

class GuildRaidRank : public Component
{
public:
    void SetItem(std::vector<sGuildRaidRankData>) {}
};

} // namespace quillhaven
