#include "guild/raid/raid_requests.h"

#include "guild/hv_guild_manager.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"

namespace quillhaven
{

namespace
{

int RaidingGuild()
{
    return HVGuildManager::Instance()->userGuildData.guildIndex;
}

int RaidLeague() // as the server counts
{
    return HVGuildManager::Instance()->gGuildRaidLeague + 1;
}

int RaidGroup()
{
    return HVGuildManager::Instance()->gGuildRaidGroupIdx;
}

} // namespace

void DBSend_GuildRaidStageInfo()
{
    Send("raidstageinfo", {RaidingGuild()});
}

void DBSend_GuildRaidStageEnter(int stage, const std::vector<int>& heroes, int attack, int grade, int timeCut)
{
    Send("raidstageenter", {RaidingGuild(), RaidLeague(), RaidGroup(), stage, heroes, attack, grade, timeCut},
         {.ping = {grade}});
}

void DBSend_GuildRaidInstantDone(int stage)
{
    Send("raidstageinstantdone", {RaidingGuild(), stage});
}

void DBSend_GuildRaidGroupRank()
{
    Send("raidgrouprank", {RaidLeague(), RaidGroup(), RaidingGuild()});
}

void DBSend_GuildRaidGlobalRank()
{
    Send("raidglobalrank", {RaidingGuild(), RaidLeague()});
}

void DBSend_GuildRaidHonor()
{
    Send("raidhof", {RaidingGuild()});
}

void DBSend_GuildRaidScore()
{
    Send("raidscore", {RaidingGuild()});
}

void DBSend_GuildRaidRewardInfo()
{
    Send("raidfinreward", {RaidLeague()});
}

void DBSend_GuildRaidFinalReward()
{
    Send("raidfinrewardinfo", {RaidingGuild()});
}

void DBSend_GuildRaidFinalRewardPick(int box)
{
    Send("raidfinrewardpick", {RaidingGuild(), box});
}

void DBSend_GuildRaidParticipateReward(int stepPoints)
{
    Send("raidjoinreward", {RaidingGuild(), stepPoints});
}

// What is done with their answers is still to come.
const ServerModes raidModes{
    {"raidstageinfo", Script::Guild},
    {"raidstageenter", Script::Guild},
    {"raidstageinstantdone", Script::Guild, nullptr, {.judgesItself = true}},
    {"raidgrouprank", Script::Guild, nullptr, {.beginsWith = NoId}},
    {"raidglobalrank", Script::Guild, nullptr, {.beginsWith = NoId}},
    {"raidhof", Script::Guild},
    {"raidscore", Script::Guild},
    {"raidfinreward", Script::Guild, nullptr, {.beginsWith = NoId}},
    {"raidfinrewardinfo", Script::Guild},
    {"raidfinrewardpick", Script::Guild},
    {"raidjoinreward", Script::Guild},
};

} // namespace quillhaven
