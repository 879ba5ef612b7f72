// What the server is asked about the guild.
#pragma once

#include "net/server_scripts.h"

namespace quillhaven
{

inline void DBSend_GetUserGuildData(e_ServerPHPType, int /*openType*/)
{}

} // namespace quillhaven
