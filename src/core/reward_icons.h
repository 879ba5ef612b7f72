// The pictures of rewards.
// The feature itself is still to come.
#pragma once

#include "data/reward_item.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

inline void IconTextureSetByRewardDate(const Ref<TextureView>&, const s_RewardItemData&)
{}

} // namespace quillhaven
