// What the player holds of materials, maps and buildings, and how a reward reaches them.
// The feature itself is still to come.
#pragma once

#include "data/reward_item.h"

namespace quillhaven
{

inline void InsertMapInven(int /*map*/, int /*count*/)
{}
inline void AddInvenItem(const s_RewardItemData&)
{}
inline void NoticeItemCheck()
{} // marks the orders that are ready to go

} // namespace quillhaven
