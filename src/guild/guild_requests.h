// What the server is asked about the guild.
#pragma once

namespace quillhaven
{

inline void DBSend_GetUserGuildData(int /*openType*/)
{}

} // namespace quillhaven
