// Rewards as the server names them: [kind, value, amount].
#pragma once

#include <vector>

#include "data/reward_item.h"
#include "engine/answer.h"

namespace quillhaven
{

inline s_RewardItemData RewardIn(const Answer& row)
{
    return {e_RewardType(row[0].AsInt()), Number(row[1]), Number(row[2])};
}

inline std::vector<s_RewardItemData> RewardsIn(const Answer& rows)
{
    std::vector<s_RewardItemData> rewards;
    for (const Answer& row : rows)
        rewards.push_back(RewardIn(row));
    return rewards;
}

} // namespace quillhaven
