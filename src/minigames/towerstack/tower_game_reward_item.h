// What one floor of the tower brings: it waits for the tower to grow, then for the player.
#pragma once

#include "data/reward_item.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class TowerGameRewardItem : public Component
{
public:
    enum State
    {
        Locked,
        Ready,
        Collected,
    };

    void StartTowerGameRewardItem(const s_RewardItemData&, int floor, State);
    void GetRewardItem(); // the player has taken it

    State rewardGetType() const { return state; }
    const s_RewardItemData& itemData() const { return reward; }
    Object& Icon() const { return rewardSprite->object(); }

    static void describe(Class<TowerGameRewardItem>);

private:
    void ShowState(State);

    s_RewardItemData reward;
    State state = Locked;

    Ref<Object> completeGroup, rewardCheckSprite;
    Ref<Sprite> rewardSprite;
    Ref<Label> floorLabel, rewardLabel;
};

} // namespace quillhaven
