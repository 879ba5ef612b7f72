// One of the goods that come with a letter.
#pragma once

#include "data/reward_item.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class PostRewardItem : public Component
{
public:
    void Show(const s_RewardItemData&);
    void HideCount() { rewardItemCount->text = ""; }

    static void describe(Class<PostRewardItem>);

private:
    Ref<TextureView> rewardItemTexture;
    Ref<Label> rewardItemCount;
    Ref<Object> npcRank; // stars, in place of a count
};

// As many as there is room for.
void ShowGoods(const std::vector<Ref<PostRewardItem>>&, const std::vector<s_RewardItemData>&);

} // namespace quillhaven
