// Goals on the way up: each has a reward, and so has a step whose goals are all rewarded.
#pragma once

#include <set>

#include "core/session.h"
#include "engine/ordered_map.h"
#include "user/records/level_rewards.h"

namespace quillhaven
{

struct LevelUpGoals
{
    OrderedMap<int, s_LevelUpContentReward> LevelUpContentRewardData; // by index
    OrderedMap<int, s_LevelUpContentStepReward> LevelUpContentStepRewardData;
    std::set<int> RewardedLevelUpContentRewardHash, RewardedLevelUpContentStepRewardHash;
};

} // namespace quillhaven
