#include "guild/ranks/rank_requests.h"

#include "guild/hv_guild_manager.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"

namespace quillhaven
{

void DBSend_GuildRank()
{
    Send("guildrank", {HVGuildManager::Instance()->userGuildData.guildIndex});
}

void DBSend_GuildMemberRank(MemberRankFor purpose)
{
    Send("guildmrank", {HVGuildManager::Instance()->userGuildData.guildIndex}, {.ping = {purpose}});
}

// What is done with their answers is still to come.
const ServerModes rankModes{
    {"guildrank", Script::Guild},
    {"guildmrank", Script::Guild, nullptr, {.beginsWith = NoId}},
};

} // namespace quillhaven
