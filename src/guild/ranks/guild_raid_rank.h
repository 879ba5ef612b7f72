// The guilds of the league by their points in the raid, with the same ceremony as after a race.
#pragma once

#include "guild/raid/guild_raids.h"
#include "guild/raid/race/guild_cowork_item_base.h"

namespace quillhaven
{

class GuildRaidRank : public GuildCoworkItemBase
{
public:
    void SetItem(std::vector<sGuildRaidRankData>);
    bool ShowsMedals() const override { return false; }

    static void describe(Class<GuildRaidRank> c) { c.base<GuildCoworkItemBase>(); }
};

} // namespace quillhaven
