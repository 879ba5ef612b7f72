#include "minigames/towerstack/tower_game_reward_item.h"

#include "engine/text.h"
#include "engine/ui/tween.h"
#include "minigames/towerstack/tower_game_texts.h"

namespace quillhaven
{

const LayoutClasses towerGameRewardClass{classOf<TowerGameRewardItem>};

void TowerGameRewardItem::describe(Class<TowerGameRewardItem> c)
{
    using T = TowerGameRewardItem;
    c.fields<&T::completeGroup, &T::rewardCheckSprite, &T::rewardSprite, &T::floorLabel, &T::rewardLabel>();
}

void TowerGameRewardItem::StartTowerGameRewardItem(const s_RewardItemData& item, int floor, State newState)
{
    reward = item;
    if (reward.reward_kind == e_RewardType::Cash)
        rewardSprite->spriteName = "category_cash";
    else if (reward.reward_kind == e_RewardType::Gold)
        rewardSprite->spriteName = "category_gold";
    rewardLabel->text = toText(reward.reward_amount);
    floorLabel->text = FloorText(floor);
    ShowState(newState);
}

void TowerGameRewardItem::ShowState(State newState)
{
    state = newState;
    completeGroup->setActive(state == Collected);
    rewardCheckSprite->setActive(state != Locked);
}

void TowerGameRewardItem::GetRewardItem()
{
    ShowState(Collected);
    completeGroup->setScale(vec3(3));
    ScaleTween::begin(*completeGroup, 0.2, vec3(1));
}

} // namespace quillhaven
