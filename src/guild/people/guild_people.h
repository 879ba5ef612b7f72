// The guild manager's part for people: guilds that are found, members, requests, medals of the past.
#pragma once

#include "guild/guild_records.h"

namespace quillhaven
{

// Medals that a guild has won in a league.
struct s_GuildHistoryData
{
    int league = 0, goldCount = 0, silverCount = 0, copperCount = 0;
};

class GuildPeople
{
public:
    std::vector<s_GuildListData> guildSearchData; // guilds to join, as found last
    void GuildJoinUpdate(int64_t guild);          // the player has asked to be let in

    std::vector<s_GuildMListData> guildMListData; // members, and who asks to be let in

    std::vector<s_GuildListData> guildUserRankAllData; // members as the master sees them

    std::vector<s_GuildHistoryData> gHistoryDataList;

    bool gIsGuildMasterChange = false; // the player has become the master, and doesn't know yet
    void CheckGuildMaster();           // tells them
};

} // namespace quillhaven
