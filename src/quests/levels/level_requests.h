// Level-ups, the place in the tutorial and the question for a review, as game and server agree on them.
#pragma once

#include "net/server_modes.h"
#include "net/server_scripts.h"

namespace quillhaven
{

void DBSend_Get_UserLevelCheck(e_ServerPHPType); // "is this the next level?"
void DBCallBack_Get_UserLevelCkeck(const Answer&);

void DBSend_Get_UserLevelUp(e_ServerPHPType); // the player has seen it
void DBCallBack_Get_UserLevelUp(const Answer&);

void DBSend_Get_UserLevelMidReward(e_ServerPHPType);
void DBCallBack_Get_UserLevelUpMid(const Answer&);

void DBSend_Get_UserTestLevelUp(e_ServerPHPType, int level); // for developers
void DBCallBack_Get_UserTestLevelUp(const Answer&);

void DBSend_Get_Tutorial(e_ServerPHPType, bool netLock);
void DBCallBack_Get_Tutorial(const Answer&);
void DBSend_Set_Tutorial(e_ServerPHPType);

void DBSend_CheckGoodRv(e_ServerPHPType, int conversation, int state, int stage, bool firstCheck);
void DBCallBack_CheckGoodRv(const Answer&);

extern const std::vector<ServerMode> levelModes;

} // namespace quillhaven
