#include "events/passes/battle_pass_reward_item.h"

#include "engine/text.h"
#include "events/passes/ui_battle_pass.h"
#include "quests/quest_manager.h"

namespace quillhaven
{

const LayoutClasses battlePassRewardItemClass{classOf<BattlePassRewardItem>};

void BattlePassRewardItem::describe(Class<BattlePassRewardItem> c)
{
    using T = BattlePassRewardItem;
    c.fields<&T::stepLabel, &T::reachedMark, &T::freeSlot, &T::paidSlot>();
}

void BattlePassRewardItem::ShowStep(const s_BattlePassRewardInfo& shown)
{
    const s_BattlePassData& pass = QuestManager::Instance()->battlePassData;
    const bool isReached = pass.battle_pass_point >= shown.reward_point_step, isBought = pass.bettle_pass_buy_state > 0;
    const auto show = [&](PassRewardSlot& slot, const s_BattlePassReward& reward, bool isOpen) {
        slot.ShowRewards({reward.reward_data}, PassRewardSlot::StateOf(isReached, isOpen, reward.reward_state > 0));
    };
    step = shown.reward_point_step;
    stepLabel->text = toText(step);
    reachedMark->setActive(isReached);
    show(*freeSlot, shown.free_reward_data, true);
    show(*paidSlot, shown.pay_reward_data, isBought);
    freeSlot->onTake = [this] { Take(false); };
    paidSlot->onTake = [this] { Take(true); };
}

void BattlePassRewardItem::Take(bool isPaid)
{
    object().getAbove<UIBattlePass>()->PickReward(step, isPaid, (isPaid ? paidSlot : freeSlot)->object());
}

} // namespace quillhaven
