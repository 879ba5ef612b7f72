// A reward as the server names it: [kind, value, amount].
#pragma once

#include "data/reward_item.h"
#include "engine/answer.h"

namespace quillhaven
{

inline s_RewardItemData RewardIn(const Answer& row)
{
    return {e_RewardType(row[0].AsInt()), int(row[1].AsInt()), int(row[2].AsInt())};
}

} // namespace quillhaven
