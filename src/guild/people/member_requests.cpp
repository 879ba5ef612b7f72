#include "guild/people/member_requests.h"

#include "guild/chat/socket_io_manager.h"
#include "guild/hv_guild_manager.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "ui/localization_manager.h"

namespace quillhaven
{

namespace
{

int OwnGuild()
{
    return HVGuildManager::Instance()->userGuildData.guildIndex;
}

std::string CodeOf(int language)
{
    return LocalizationManager::Instance()->GetLanguageNameCode(language);
}

constexpr int noticeChanged = 1, looksChanged = 2;

} // namespace

void DBSend_GuildListData()
{
    Send("guildlist");
}

void DBSend_SearchGuildData(std::string_view name)
{
    Send("searchguild", {name});
}

void DBSend_ReqJoinGuild(const s_GuildListData& guild)
{
    Send("reqjoinguild", {guild.id}, {.ping = {guild.joinCheck}});
}

void DBSend_CheckGuildName(std::string_view name)
{
    Send("checkguildnm", {name});
}

void DBSend_CreateGuild(std::string_view name, int mark, int joinType, int joinLv, int lang, std::string_view intro)
{
    Send("createguild", {name, mark, joinType, joinLv, CodeOf(lang), intro});
}

void DBSend_UpdateGuild(int mark, int joinType, int joinLv, int lang, std::string_view intro)
{
    const s_UserGuildData& guild = HVGuildManager::Instance()->userGuildData;
    Send("updateguild", {guild.guildIndex, mark, joinType, joinLv, CodeOf(lang), guild.guildNotice, intro},
         {.ping = {looksChanged}});
}

void DBSend_UpdateGuild_InfoNotice(std::string_view notice)
{
    const s_UserGuildData& guild = HVGuildManager::Instance()->userGuildData;
    Send("updateguild",
         {guild.guildIndex, guild.guildMark, guild.guildJoinType, guild.guildJoinLv, CodeOf(guild.guildMainLang),
          notice, guild.guildIntroNotice},
         {.ping = {noticeChanged}});
}

void DBSend_GuildMList()
{
    SocketIOManager::Instance()->guildMemberListLoadState = true;
    Send("guildmlist", {OwnGuild()});
}

void DBSend_KickOutGuildMenber(int64_t member)
{
    Send("kickoutguildm", {member});
}

void DBSend_SetGuildMenberGrade(int64_t member, int grade)
{
    Send("setguildmgrade", {OwnGuild(), member, grade});
}

void DBSend_ReqJoinGuildList()
{
    Send("reqjoinguildli", {OwnGuild()});
}

void DBSend_ConfirmJoinGuild(int64_t asker, bool accepts)
{
    const int choice = accepts ? 1 : 2;
    Send("confirmjoinguild", {asker, OwnGuild(), choice}, {.ping = {asker, choice}});
}

void DBSend_GuildLog()
{
    Send("guildlog", {OwnGuild()});
}

void DBSend_GuildHistory(int guild)
{
    Send("missionhistory", {guild});
}

// What is done with their answers is still to come.
const ServerModes memberModes{
    {"guildlist", Script::Guild},
    {"searchguild", Script::Guild},
    {"reqjoinguild", Script::Guild},
    {"checkguildnm", Script::Guild, nullptr, {.beginsWith = NoId}},
    {"createguild", Script::Guild},
    {"updateguild", Script::Guild},
    {"guildmlist", Script::Guild},
    {"kickoutguildm", Script::Guild},
    {"setguildmgrade", Script::Guild},
    {"reqjoinguildli", Script::Guild},
    {"confirmjoinguild", Script::Guild},
    {"guildlog", Script::Guild},
    {"missionhistory", Script::Guild, nullptr, {.beginsWith = NoId}},
};

} // namespace quillhaven
