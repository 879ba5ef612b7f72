#pragma once

#include <vector>

#include "data/reward_item.h"
#include "net/pending_answer.h"

namespace quillhaven
{

enum class eLevelPassRewardType;

void DBSend_MyLevelPass(); // which rewards the player has taken
// Who asks takes it.
Pending<std::vector<s_RewardItemData>> DBSend_GetLevelPass(int level, eLevelPassRewardType);

} // namespace quillhaven
