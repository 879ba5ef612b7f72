/*
 * Sorts the guilds by rank and recasts them as mission rank data, so that the inherited
 * ShowStanding can present them.
 */
#include "guild/ranks/guild_raid_rank.h"

#include <algorithm>

namespace quillhaven
{

const LayoutClasses guildRaidRankClass{classOf<GuildRaidRank>};

void GuildRaidRank::SetItem(std::vector<sGuildRaidRankData> list)
{
    // The list is taken by value, so sorting it leaves the caller's own order alone.
    std::ranges::sort(list, {}, &sGuildRaidRankData::rank);
    std::vector<s_GuildMissionRankData> guilds;
    for (const sGuildRaidRankData& guild : list)
        guilds.push_back({.gm_GuildIndex = guild.guildIdx,
                          .gm_GuildName = guild.guildName,
                          .gm_GuildMark = guild.guildMark,
                          .gm_UserCostumList = guild.userCostumeList,
                          .gm_GuildPoint = guild.raidPoint,
                          .gm_rank = guild.rank});
    ShowStanding(std::move(guilds));
}

} // namespace quillhaven
