#include "minigames/tickets/ui_panel_mini_game_ticket_refund.h"

#include "data/resource_paths.h"
#include "engine/text.h"
#include "events/season/season_event_manager.h"
#include "production/product_requests.h"
#include "rewards/field_drop_item_prefab.h"
#include "social/mail/post_reward_item.h"
#include "ui/field_hud.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

std::vector<s_RewardItemData> WhatWasLeft(const s_MiniGameRefundData& refund)
{
    std::vector<s_RewardItemData> left{
        {.reward_kind = e_RewardType::Mater, .reward_value = refund.ticketIndex, .reward_amount = refund.ticketAmount},
        {.reward_kind = e_RewardType::MiniGameClover, .reward_amount = refund.cloverAmount}};
    left.insert(left.end(), refund.itemList.begin(), refund.itemList.end());
    std::erase_if(left, [](const s_RewardItemData& line) { return line.reward_amount < 1; });
    return left;
}

} // namespace

const GameScreen<UIPanelMiniGameTicketRefund> ticketRefundScreen{e_UiPanel_EventMiniGameRefundTicket,
                                                                 "UIPanelPopupTowerTicket"};

void UIPanelMiniGameTicketRefund::describe(Class<UIPanelMiniGameTicketRefund> c)
{
    using T = UIPanelMiniGameTicketRefund;
    c.fields<&T::titleLabel, &T::descLabel, &T::goldLabel, &T::goldTitleLabel, &T::goldIcon>();
    c.field<&T::itemGroupTr>(5);
    c.click("okBtn", &T::ExitBtnClick);
}

void UIPanelMiniGameTicketRefund::StartMiniGameTicketRefund(s_MiniGameRefundData refund)
{
    constexpr int title = 1463, explanation = 1461, yourGold = 1462;
    constexpr float distance = 150;
    refundGold = refund.refundGold;
    titleLabel->text = Text(title);
    descLabel->text = Text(explanation);
    goldTitleLabel->text = Text(yourGold);
    goldLabel->text = "X" + toText(refundGold);
    ShowGoods(itemGroupTr, WhatWasLeft(refund));
    std::vector<Ref<Object>> places;
    for (const auto& item : itemGroupTr)
        places.push_back(item->object());
    LineUp(places, distance);
}

void UIPanelMiniGameTicketRefund::ExitBtnClick()
{
    PlayClick();
    const auto flight = AddFieldHud(e_FieldBalloonGroup::FieldItemDropHUD, ResourcePaths::fieldDropItemPrefab)
                            ->get<FieldDropItemPrefab>();
    flight->StartDropItemPrefab(goldIcon, {.reward_kind = e_RewardType::Gold, .reward_amount = refundGold}, true);
    flight->ItemBezierCurveSingleEndCallBack = [](const s_RewardItemData&) {
        UserDataManager::Instance()->UiUpdate(false);
    };
    ExitPanel();
}

void UIPanelMiniGameTicketRefund::ExitPanel()
{
    Close();
    const auto events = SeasonEventManager::Instance();
    events->RefundMiniGameData.Init();
    DBSend_Get_Mtrl(true); // what is harvested meanwhile would be missing in it
    events->CheckBeforeEventReward();
}

} // namespace quillhaven
