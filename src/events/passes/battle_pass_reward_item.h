// A step of the battle pass: what it brings to everybody, and to those who have bought the pass.
#pragma once

#include "engine/ui/label.h"
#include "events/passes/pass_reward_slot.h"
#include "quests/missions.h"

namespace quillhaven
{

class BattlePassRewardItem : public Component
{
public:
    void ShowStep(const s_BattlePassRewardInfo&);

    static void describe(Class<BattlePassRewardItem>);

private:
    void Take(bool isPaid);

    int step = 0;
    Ref<Label> stepLabel;
    Ref<Object> reachedMark;
    Ref<PassRewardSlot> freeSlot, paidSlot;
};

} // namespace quillhaven
