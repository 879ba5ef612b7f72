// What the server is asked about the guild.
#pragma once

#include <cstdint>

namespace quillhaven
{

inline void DBSend_GetUserGuildData(int /*openType*/)
{}
// Somebody's call for help is over.
inline void DBSend_GuildChatHelpDel(int64_t /*user*/, int /*kind*/, int /*material*/, int /*line*/)
{}

} // namespace quillhaven
