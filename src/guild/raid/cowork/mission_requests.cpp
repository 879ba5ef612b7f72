#include "guild/raid/cowork/mission_requests.h"

#include "guild/hv_guild_manager.h"
#include "net/db_callback_manager.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int cowork = 0; // the only kind of game that is played

int RacingGuild()
{
    return HVGuildManager::Instance()->userGuildData.guildIndex;
}

int64_t Me()
{
    return UserDataManager::Instance()->UserGuid();
}

} // namespace

void DBSend_GuildMission()
{
    Send("guildmission", {RacingGuild(), Me(), cowork}, {.ping = {cowork}});
    HVGuildManager::Instance()->is_CallGuildMission = true;
}

void DBSend_GuildMissionRank()
{
    Send("guildmissionrank", {RacingGuild(), cowork}, {.ping = {cowork}});
}

void DBSend_GuildMissionReward()
{
    Send("guildmissionreward", {RacingGuild(), cowork}, {.ping = {cowork}});
}

void DBSend_GuildMissionMemberScore(int guild, int league)
{
    Send("missionmemberscore", {guild, league});
}

void DBSend_GuildMissionPick(int mission, MissionPick pick, Ref<Object> asker, std::string method)
{
    Send("guildmissionpick", {RacingGuild(), Me(), mission, pick},
         {.ping = {ReturnTarget(std::move(asker), std::move(method)), mission, pick}});
}

void DBSend_GuildMissionRewardCollect(int box, Ref<Object> asker, std::string method)
{
    Send("guildmissionrewardcollect", {cowork, box}, {.ping = {ReturnTarget(std::move(asker), std::move(method))}});
}

void DBSend_GuildMyMission()
{
    Send("mymission", {RacingGuild(), Me()});
}

void DBSend_GuildMyMissionDone(int mission)
{
    Send("mymissiondone", {RacingGuild(), Me(), mission});
}

void DBSend_GuildMissionRewardInfo(int league)
{
    Send("missionfinreward", {league});
}

void DBSend_GuildMissionDispatch(int mission, int hero)
{
    Send("guildmissiondispatch", {RacingGuild(), Me(), mission, hero});
}

void DBSend_GuildMissionInit(int type)
{
    Send("guildmissioninit", {type});
}

void DBSend_GuildMissionFin(int type)
{
    Send("guildmissionfin", {type});
}

// What is done with their answers is still to come.
const ServerModes missionModes{
    {"guildmission", Script::Guild, nullptr, {.judgesItself = true, .accepted = {0, 2520}, .beginsWith = NoId}},
    {"guildmissionrank", Script::Guild, nullptr, {.judgesItself = true, .beginsWith = NoId}},
    {"guildmissionreward", Script::Guild},
    {"missionmemberscore", Script::Guild, nullptr, {.beginsWith = NoId}},
    {"guildmissionpick",
     Script::Guild,
     nullptr,
     {.judgesItself = true, .accepted = {0, 2510, 2511, 2512, 2513}, .beginsWith = NoId}},
    {"guildmissionrewardcollect", Script::Guild},
    {"mymission", Script::Guild, nullptr, {.beginsWith = NoId}},
    {"mymissiondone", Script::Guild, nullptr, {.beginsWith = NoId}},
    {"missionfinreward", Script::Guild, nullptr, {.beginsWith = NoId}},
    {"guildmissiondispatch", Script::Guild, nullptr, {.beginsWith = NoId}},
    {"guildmissioninit", Script::Guild, nullptr, {.beginsWith = NoId}},
    {"guildmissionfin", Script::Guild, nullptr, {.beginsWith = NoId}},
};

} // namespace quillhaven
