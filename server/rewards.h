// What players are given, and what they give.
#pragma once

#include "data/reward_item.h"
#include "server/account.h"

namespace quillhaven
{

void credit(Account&, e_RewardType, int value, int64_t amount); // what the server keeps no count of yet is left out
bool take(Account&, int material, int64_t count);               // false: the player has less

} // namespace quillhaven
