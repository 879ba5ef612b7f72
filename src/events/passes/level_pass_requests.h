#pragma once

#include "core/game.h"
#include "engine/answer.h"

namespace quillhaven
{

enum class eLevelPassRewardType;

void DBSend_MyLevelPass(); // which rewards the player has taken
void DBCallBack_MyLevelPass(const Answer&);

void DBSend_GetLevelPass(int level, eLevelPassRewardType);
void DBCallBack_GetLevelPass(const Answer&);

} // namespace quillhaven
