// How rewards and costs look: their pictures, names and grades.
#pragma once

#include "data/reward_item.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

// What a reward has no picture for stays as it is. Hidden ones show what kind of thing they are and no more.
Ref<TextureView> IconTextureSetByRewardDate(Ref<TextureView>, const s_RewardItemData&);
Ref<Sprite> IconSpriteSetByRewardDate(Ref<Sprite>, const s_RewardItemData&, bool big, bool hide);
std::string IconNameByRewardDate(const s_RewardItemData&, bool hide); // "--" for what has none
int ItemGreadByRewardDate(const s_RewardItemData&);

Ref<TextureView> IconTextureSetEventObjByEventObjIndex(Ref<TextureView>, int eventObject);

} // namespace quillhaven
