#include "guild/people/guild_people.h"

#include <algorithm>

namespace quillhaven
{

void GuildPeople::SetGuildSearchData(std::vector<s_GuildListData> list)
{
    guildSearchData = std::move(list);
    if (ServerCallBack)
        ServerCallBack();
}

void GuildPeople::GuildJoinUpdate(int64_t guild)
{
    const auto found = std::ranges::find(guildSearchData, guild, &s_GuildListData::id);
    if (found != guildSearchData.end())
        found->joinCheck = int(JoinState::Asked);
}

void GuildPeople::CheckGuildMaster()
{
    gIsGuildMasterChange = false;
}

} // namespace quillhaven
