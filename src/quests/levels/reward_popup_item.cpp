/*
 * Puts one reward on a popup: Add hangs a new item from the prefab under the given group and fills
 * it through Show, which can also refill an item that a screen already has, as UILevelMidScript
 * does.
 */
#include "quests/levels/reward_popup_item.h"

#include "engine/layout.h"
#include "engine/text.h"
#include "rewards/reward_icons.h"

namespace quillhaven
{

const LayoutClasses rewardPopupItemClass{classOf<RewardPopupItem>};

void RewardPopupItem::describe(Class<RewardPopupItem> c)
{
    using T = RewardPopupItem;
    c.fields<&T::icon, &T::amount, &T::itemName>();
}

RewardPopupItem& RewardPopupItem::Add(Object& group, const s_RewardItemData& reward)
{
    const auto item = addChild(group, "Prefabs/Q_UI_Prefabs/UI/RewardPopupItem")->get<RewardPopupItem>();
    item->Show(reward);
    return *item;
}

void RewardPopupItem::Show(const s_RewardItemData& shown)
{
    reward = shown;
    IconTextureSetByRewardDate(icon, reward);
    amount->text = "X " + toText(reward.reward_amount);
    itemName->text = IconNameByRewardDate(reward, false);
}

} // namespace quillhaven
