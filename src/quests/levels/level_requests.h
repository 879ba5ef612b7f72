// Level-ups, the place in the tutorial and the question for a review, as game and server agree on them.
#pragma once

#include "core/game.h"
#include "engine/answer.h"
#include "net/pending_answer.h"

namespace quillhaven
{

void DBSend_Get_UserLevelCheck(); // "is this the next level?"
void DBCallBack_Get_UserLevelCkeck(const Answer&);

void DBSend_Get_UserLevelUp(); // the player has seen it
void DBCallBack_Get_UserLevelUp(const Answer&);

void DBSend_Get_UserLevelMidReward();
void DBCallBack_Get_UserLevelUpMid(const Answer&);

void DBSend_Get_UserTestLevelUp(int level); // for developers
void DBCallBack_Get_UserTestLevelUp(const Answer&);

PendingAnswer DBSend_Get_Tutorial(bool netLock);
void DBCallBack_Get_Tutorial(const Answer&);
void DBSend_Set_Tutorial();

void DBSend_CheckGoodRv(int conversation, int state, int stage, bool firstCheck);
void DBCallBack_CheckGoodRv(const Answer&);

} // namespace quillhaven
