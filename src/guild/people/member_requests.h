// What the server is asked about guilds and their members.
#pragma once

#include <string>
#include <string_view>

#include "guild/guild_records.h"
#include "net/pending_answer.h"

namespace quillhaven
{

// Guilds to join, HVGuildManager::guildSearchData.
PendingAnswer DBSend_GuildListData();
PendingAnswer DBSend_SearchGuildData(std::string_view name);
PendingAnswer DBSend_ReqJoinGuild(const s_GuildListData&);

PendingAnswer DBSend_CheckGuildName(std::string_view name);
void DBSend_CreateGuild(std::string_view name, int mark, int joinType, int joinLv, int lang, std::string_view intro);
void DBSend_UpdateGuild(int mark, int joinType, int joinLv, int lang, std::string_view intro);
void DBSend_UpdateGuild_InfoNotice(std::string_view notice);

PendingAnswer DBSend_GuildMList(); // the chat's guildMemberListLoadState holds until the answer
void DBSend_KickOutGuildMenber(int64_t member);
void DBSend_SetGuildMenberGrade(int64_t member, int grade);
PendingAnswer DBSend_ReqJoinGuildList();
void DBSend_ConfirmJoinGuild(int64_t asker, bool accepts);

PendingAnswer DBSend_GuildLog();
PendingAnswer DBSend_GuildHistory(int guild);

} // namespace quillhaven
