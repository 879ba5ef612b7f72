// The guild manager's part for people: guilds that are found, members, requests, medals of the past.
#pragma once

#include <functional>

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
    // Guilds or members, as the list that is open has asked for them.
    std::vector<s_GuildListData> guildSearchData;
    std::function<void()> ServerCallBack; // of that list
    void SetGuildSearchData(std::vector<s_GuildListData>);
    void GuildJoinUpdate(int64_t guild); // the player has asked to be let in

    std::vector<s_GuildMListData> guildMListData; // members, and who asks to be let in

    std::vector<s_GuildListData> guildUserRankAllData; // members as the master sees them

    std::vector<s_GuildHistoryData> gHistoryDataList;

    bool gIsGuildMasterChange = false; // the player has become the master, and doesn't know yet
    void CheckGuildMaster();           // tells them
};

} // namespace quillhaven
