#include "buildings/upgrades/upgrade_costs.h"
#include "core/analytics.h"
#include "core/lessons.h"
#include "guild/hv_guild_manager.h"
#include "production/storehouse/inventory.h"
#include "quests/quest_manager.h"
#include "services/ad_manager.h"
#include "services/ad_requests.h"
#include "services/reward_bridge_aes.h"
#include "shops/orders/deliveries.h"
#include "shops/orders/ui_notice.h"
#include "shops/ui_panel_hv_material_cash_popup.h"
#include "shops/ui_popup.h"
#include "social/town_shop/social_shop_manager.h"
#include "social/trade_house/block_trade.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/sound_manager.h"
#include "ui/widgets/ask_twice.h"
#include "ui/widgets/moving_message.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

NeededItems GoodsOf(const FieldSellproductData_DB& order)
{
    NeededItems goods;
    for (const s_Order_material_info& line : order.order_material_info)
        goods.push_back({.index = line.product_index, .value = line.product_qty});
    return goods;
}

} // namespace

// --- Delivering

void UINotice::OrderOk()
{
    constexpr int isAway = 79504;
    PlayClick();
    if (!isEndDelayRun || orderState)
        return;
    if (!selectItem->IsVideo() && My<Deliveries>().isShipping_DragonStore)
        return moveMsg->Say(Text(isAway));
    if (!TutorialManager::Instance()->TutorialPassByValue("MtrlShipButton"_lesson))
        return;
    if (selectItem->IsVideo())
        return AdManager::Instance()->ShowRewardBasedVideo(e_AdRewardType::DragonShop);
    const auto deliver = [self = Ref(*this), card = selectItem] {
        if (self && card)
            self->Deliver(*card);
    };
    CoverCosts(MissingOf(GoodsOf(selectItem->Order())), *board->fieldUnit, deliver, OfferMaterials);
}

// The board may have turned to another card while the player was buying what this one lacked.
void UINotice::Deliver(NoticeItem& card)
{
    StockHasChanged();
    if (orderState || !card.IsReady())
        return;
    orderState = true;
    delivered = card.Order();
    FieldUnitManager::Instance()->_fieldSellproductList_DB[card.Slot()].npc_ani_key =
        SocialShopManager::Instance()->DragonAniKeySet();
    DBSend_GetNpcRewardOrder(card.Slot()).Then(callOf(this, &UINotice::Complete));
}

void UINotice::Complete(int server_happy_exp)
{
    delivered.happy_reward_xp = server_happy_exp;
    for (const s_Order_material_info& line : delivered.order_material_info)
        DeleteMaterialInven(line.product_index, line.product_qty);
    StartDragonShipping();
    const FieldUnitPtr unit = board->fieldUnit;
    const auto creature = PartOf<unit_model_script>(unit);
    unit->pro_state = MOVE_STATE_READY_ACT;
    creature->PlayAction();
    creature->Call_CheckAniState(unit, unit_model_script::ShipOut);
    Farewell();
    board->BordDropItem(delivered);
    if (const auto points = RewardBridgeAES::Instance(); points->conncet_state == RewardBridgeAES::Connected)
        points->GetRewardBridgePoint(RewardBridgeAES::DragonDelivery);
}

// It takes off with the letter, and the board closes behind it.
void UINotice::Farewell()
{
    constexpr int coins = 34;
    constexpr double takeOff = 0.8;
    orderState = true;
    npcBalloon->setActive(false);
    MoveDragon("comp");
    QuestManager::Instance()->QuestStateChange(eMissionKind::DRAGON_TRADE, 0, 1);
    TutorialManager::Instance()->TutorialNextStep("DrageonShopMtrlSend"_lesson);
    HVGuildManager::Instance()->UpdateMyMissionUI(int(eMissionKind::DRAGON_TRADE));
    HVSoundManager::Instance()->StartSound(coins);
    if (object().active())
        later(takeOff, [this] { Close(); });
}

// While the dragon is away, the button fills up.
Sequence UINotice::ShowDelivery()
{
    while (My<Deliveries>().isShipping_DragonStore)
    {
        orderBtnSprite->fillAmount = selectItem && selectItem->IsVideo() ? 1 : GetShippingRate();
        co_await nextFrame();
    }
    orderBtnSprite->fillAmount = 1;
}

// --- The video that pays

void UINotice::ServerViewBtnCallback()
{
    selectItem = nullptr;
    DBSend_AdReward(e_AdRewardType::DragonShop);
    Farewell();
    board->AdDropItem();
}

// --- Another order

void UINotice::OrderCancel()
{
    constexpr int question = 18;
    PlayClick();
    if (orderState ||
        !TutorialManager::Instance()->TutorialPassByValue("OrderCancel"_lesson + std::to_string(selectItem->Slot())))
        return;
    const auto popup = OpenScreen<UIPopup>();
    popup->contentsObject = selectItem->object();
    popup->OrderCancel(Text(question));
}

void UINotice::OrderQuick()
{
    PlayClick();
    if (selectItem->HasReorderVideo())
        return AdManager::Instance()->ShowRewardBasedVideo(e_AdRewardType::DragonShopReorder);
    const int seconds = selectItem->SecondsLeft(), price = PriceOfWait(seconds);
    if (seconds == 0)
        return; // the next one is being asked for
    if (UserDataManager::Instance()->GetCash() < price)
        return OpenScreen<UIPopupLackGoldCash>()->UIPopupLackCash();
    if (!cashOrderBtn->Press())
        return;
    SendAnalyticsCustomEventSpendCurrency(e_RewardType::Cash, "드래곤 주문서 즉시 완료", board->fieldUnit->unit_index,
                                          0, price);
    selectItem->QuickOrder(price);
}

void UINotice::ReorderCallback()
{
    if (selectItem)
        selectItem->QuickAdOrder();
}

} // namespace quillhaven
