// What a step of a pass brings on one of its sides, and whether the player can take it.
#pragma once

#include <functional>
#include <vector>

#include "core/game.h"
#include "data/reward_item.h"
#include "engine/classes.h"

namespace quillhaven
{

class FixedChargeItem;

class PassRewardSlot : public Component
{
public:
    enum State
    {
        Ahead,  // not reached yet
        Locked, // for those who have bought the pass
        Open,
        Taken,
    };
    static State StateOf(bool isReached, bool isBought, bool isTaken);

    std::function<void()> onTake;

    void ShowRewards(const std::vector<s_RewardItemData>&, State);
    void TakeBtnClick();

    static void describe(Class<PassRewardSlot>);

private:
    Ref<Object> thingGroup, takeBtn, takenMark, lockMark;
    std::vector<Ref<FixedChargeItem>> things;
};

// It was credited on the server: it flies to its place on the HUD, which counts it.
void TakePassReward(const Ref<Object>& from, const s_RewardItemData&);

} // namespace quillhaven
