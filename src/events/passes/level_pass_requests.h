#pragma once

#include "net/pending_answer.h"

namespace quillhaven
{

enum class eLevelPassRewardType;

void DBSend_MyLevelPass(); // which rewards the player has taken
// Who asks takes LevelPassRewards.
PendingAnswer DBSend_GetLevelPass(int level, eLevelPassRewardType);

} // namespace quillhaven
