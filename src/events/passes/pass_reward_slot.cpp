#include "events/passes/pass_reward_slot.h"

#include "rewards/reward_flights.h"
#include "shops/fixed_charge_item.h"
#include "town/units/unit_requests.h"
#include "ui/field_hud.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const LayoutClasses passRewardSlotClass{classOf<PassRewardSlot>};

void PassRewardSlot::describe(Class<PassRewardSlot> c)
{
    using T = PassRewardSlot;
    c.fields<&T::thingGroup, &T::takeBtn, &T::takenMark, &T::lockMark, &T::things>();
    c.click("takeBtn", &T::TakeBtnClick);
}

PassRewardSlot::State PassRewardSlot::StateOf(bool isReached, bool isBought, bool isTaken)
{
    return isTaken ? Taken : !isBought ? Locked : isReached ? Open : Ahead;
}

void PassRewardSlot::ShowRewards(const std::vector<s_RewardItemData>& rewards, State state)
{
    constexpr float between = 96, besideMark = -54;
    ShowContents(things, rewards, between);
    thingGroup->setPosition({state == Ahead ? 0 : besideMark, 0, 0});
    takeBtn->setActive(state == Open);
    takenMark->setActive(state == Taken);
    lockMark->setActive(state == Locked);
}

void PassRewardSlot::TakeBtnClick()
{
    PlayClick();
    if (onTake)
        onTake();
}

void TakePassReward(const Ref<Object>& from, const s_RewardItemData& reward)
{
    GetItemEffect(from ? from : GetHudRoot(), reward);
    if (reward.reward_kind == e_RewardType::Building)
        DBSend_GetUserInventory();
}

} // namespace quillhaven
