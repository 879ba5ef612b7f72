// How far the player has come with the achievements, as game and server agree on it.
#pragma once

#include "core/game.h"
#include "engine/answer.h"
#include "net/pending_answer.h"

namespace quillhaven
{

struct s_UserAchieveData;

PendingAnswer DBSend_GetMyAchieve();
void DBCallBack_GetMyAchieve(const Answer&);

void DBSend_AchvUpdate();
void DBCallBack_AchvUpdate(const Answer&);

void DBSend_GetAchvReward(const s_UserAchieveData&);
void DBCallBack_AchvReward(const Answer&);

} // namespace quillhaven
