// What the server is asked about gifts to the guild, its blessing and rankings.
#pragma once

#include "core/game.h"

namespace quillhaven
{

void DBSend_GuildRank(); // the answer lies in HVGuildManager::guildSearchData
enum class MemberRankFor
{
    Master, // his list of members
    Ranking,
};
void DBSend_GuildMemberRank(MemberRankFor);

} // namespace quillhaven
