// The user's whole state, which comes with each sign-in.
#pragma once

#include "net/server_modes.h"
#include "net/server_scripts.h"

namespace quillhaven
{

void DBSend_Get_UserInfo(e_ServerPHPType);
void DBCallBack_Get_UserInfo(const Answer&);

void DBSend_CharStat(); // "there is a character now"

extern const std::vector<ServerMode> userInfoModes;

} // namespace quillhaven
