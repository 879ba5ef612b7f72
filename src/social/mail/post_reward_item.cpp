#include "social/mail/post_reward_item.h"

#include "rewards/reward_icons.h"
#include "ui/localization_manager.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

const LayoutClasses postRewardItemClass{classOf<PostRewardItem>};

void PostRewardItem::describe(Class<PostRewardItem> c)
{
    c.fields<&PostRewardItem::rewardItemTexture, &PostRewardItem::rewardItemCount, &PostRewardItem::npcRank>();
}

// Of heroes, the amount is their grade.
void PostRewardItem::Show(const s_RewardItemData& reward)
{
    constexpr int starDistance = 18;
    const bool isHero = IsHero(reward.reward_kind);
    IconTextureSetByRewardDate(rewardItemTexture, reward);
    rewardItemCount->text = isHero ? "" : toText(reward.reward_amount);
    GradeMarkReposition(*npcRank, isHero ? reward.reward_amount : 0, starDistance, 0);
}

void ShowGoods(const std::vector<Ref<PostRewardItem>>& slots, const std::vector<s_RewardItemData>& goods)
{
    for (size_t i = 0; i < slots.size(); ++i)
    {
        slots[i]->object().setActive(i < goods.size());
        if (i < goods.size())
            slots[i]->Show(goods[i]);
    }
}

} // namespace quillhaven
