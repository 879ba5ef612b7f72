// The user's whole state, which comes with each sign-in.
#pragma once

#include "core/game.h"
#include "engine/answer.h"

namespace quillhaven
{

void DBSend_Get_UserInfo();
void DBCallBack_Get_UserInfo(const Answer&);

void DBSend_CharStat(); // "there is a character now"

} // namespace quillhaven
