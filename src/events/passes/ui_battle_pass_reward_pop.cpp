#include "events/passes/ui_battle_pass_reward_pop.h"

#include <algorithm>

#include "engine/ui/button.h"
#include "quests/pass_tables.h"
#include "quests/quest_manager.h"
#include "shops/catalogue.h"
#include "shops/fixed_charge_item.h"
#include "shops/package_tables.h"
#include "shops/store_purchases.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const GameScreen<UIBattlePassRewardPop> battlePassRewardPopScreen{e_UiPanel_BattlePassRewardPop,
                                                                  "UIPanelBattlepassrewardPopup"};

namespace
{

// In the order that the season's row gives to their kinds.
std::vector<s_RewardItemData> RewardsOfSide(const s_BattlePassData& pass, bool isPaid)
{
    std::vector<s_RewardItemData> rewards;
    std::ranges::copy_if(pass.bp_reward_total_info, std::back_inserter(rewards),
                         [=](const s_RewardItemData& reward) { return (reward.rewardKey > 0) == isPaid; });
    const auto& order = bpDataList.find(pass.season_mission_index).bp_reward_sort_list;
    std::ranges::stable_sort(rewards, {}, [&](const s_RewardItemData& reward) {
        return std::ranges::find(order, reward.reward_kind) - order.begin();
    });
    return rewards;
}

} // namespace

void UIBattlePassRewardPop::describe(Class<UIBattlePassRewardPop> c)
{
    using T = UIBattlePassRewardPop;
    c.fields<&T::paidItems, &T::freeItems, &T::titleLabel, &T::priceLabel, &T::purchaseBtn, &T::boughtMark>();
    c.click("purchaseBtn", &T::PurchaseBtnClick).click("exitBtn", &T::ExitBtnClick);
}

void UIBattlePassRewardPop::StartRewardPop()
{
    constexpr float between = 172;
    const s_BattlePassData& pass = QuestManager::Instance()->battlePassData;
    const bool isBought = pass.bettle_pass_buy_state > 0;
    titleLabel->text = bpDataList.find(pass.season_mission_index).bp_title;
    ShowContents(paidItems, RewardsOfSide(pass, true), between);
    ShowContents(freeItems, RewardsOfSide(pass, false), between);
    purchaseBtn->setActive(!isBought);
    purchaseBtn->get<Button>()->setEnabled(IsToBeHad(BpPayInfo().billing_index));
    boughtMark->setActive(isBought);
    priceLabel->text = StorePriceText(BpPayInfo().billing_index);
}

void UIBattlePassRewardPop::PurchaseBtnClick()
{
    PlayClick();
    start(PayExitBtnClick(DeliverBoughtOffer(BpPayInfo().billing_index)));
}

Sequence UIBattlePassRewardPop::PayExitBtnClick(Pending<bool> pass)
{
    const bool isDelivered = co_await pass;
    if (isDelivered)
        Close();
}

} // namespace quillhaven
