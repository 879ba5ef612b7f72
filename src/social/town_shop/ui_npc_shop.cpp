#include "social/town_shop/ui_npc_shop.h"

#include "core/analytics.h"
#include "core/game_time_manager.h"
#include "core/lessons.h"
#include "data/cash_prices.h"
#include "data/game_data_manager.h"
#include "engine/text.h"
#include "engine/ui/touch_events.h"
#include "net/status_check_requests.h"
#include "production/storehouse/inventory.h"
#include "quests/quest_manager.h"
#include "rewards/reward_flights.h"
#include "services/ad_manager.h"
#include "services/ad_requests.h"
#include "shops/hv_cash_popup.h"
#include "shops/ui_cash_store.h"
#include "social/town_shop/npc_shop_scroll.h"
#include "social/town_shop/npc_store_requests.h"
#include "social/town_shop/social_shop_manager.h"
#include "social/town_shop/town_shop.h"
#include "social/trade_house/block_trade.h"
#include "town/ground/field_map_manager.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_taps.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/localization_manager.h"
#include "ui/money_labels.h"
#include "ui/number_texts.h"
#include "ui/open_screen.h"
#include "ui/popups/hv_popup.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/widgets/ask_twice.h"
#include "ui/widgets/moving_message.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UINpcShop> npcShopScreen{e_UiPanel_NpcShop, "UIPanelNpcShop"};

const UnitTaps townShopTaps{{FIELD_TRADE, [](const FieldUnitPtr& shop) {
                                 constexpr int opensAt = 11;
                                 if (UserDataManager::Instance()->UserLevel() >= opensAt || HasBalloon(*shop))
                                     OpenScreen<UINpcShop>()->StartUINpcShop();
                                 else
                                     FieldMapManager::Instance()->fieldFogData.SetCurrentTileFog(shop->pos_x,
                                                                                                 shop->pos_z);
                             }}};

void UINpcShop::describe(Class<UINpcShop> c)
{
    using T = UINpcShop;
    c.fields<&T::guideBtn, &T::goldLabel, &T::cashLabel, &T::skipper, &T::goods, &T::slots, &T::gRefreshTimeLabel,
             &T::refreshPrice, &T::refreshBtn, &T::adRefreshBtn>();
    c.click("exitBtn", &T::ExitBtnClick).click("guideBtn", &T::GuideBtnClick);
    c.click("goldObj", &T::OpenGoldStore).lesson().click("cashObj", &T::OpenCashStore).lesson();
    c.click("refreshBtn", &T::RefreshSlotCash).lesson().click("adRefreshBtn", &T::RefreshSlotCash).lesson();

    c.fields<&T::dealers, &T::NpcEmployButton, &T::choice, &T::EmployButton, &T::employNpcPriceLabel,
             &T::employNpcDetailLabel, &T::timeBack, &T::timeTitle, &T::dealerRefreshTime, &T::dealerAdBtn,
             &T::restingMessage>();
    c.click("NpcEmployButton", &T::NpcEmploy).lesson("NpcEmployPanelClick").click("EmployButton", &T::NpcEmployBuy);
    c.click("choiceBackBtn", &T::NpcEmployBack).lesson().click("dealerAdBtn", &T::DealerTimeAdReward).lesson();
}

void UINpcShop::on_create()
{
    slots->object().getAbove<ScrollView>()->onDragStart = callOf(this, &UINpcShop::OnDrag);
}

void UINpcShop::StartUINpcShop()
{
    constexpr int bram = 235;
    const NpcShop& shop = My<NpcShop>();
    ShowMoneyOn(goldLabel, cashLabel);
    DBSend_UIStatusCheck(StatusKind::NpcShop, false, 0, false);
    SocialShopManager::Instance()->ShowReadyNpcShopSet(NpcShop::NewGoods, 0, false);
    NpcShopSlotTimerSet(shop.slotRefleshTimeSpan);
    slots->StartNpcShopScroll();
    skipper->Come(bram);
    skipper->React(NpcShopPerson::SkipperGreets);
    ShowDealers();
}

// --- The ways out

void UINpcShop::WareUpgrade()
{
    GameDataManager::Instance()->storageFieldUnit->WareUpgrade();
}

void UINpcShop::GuideBtnClick()
{
    constexpr int aboutShop = 126, aboutDealer = 141;
    if (!IsLed())
        PlayClick();
    OpenGuide(My<NpcShop>().npcShopDealerNum > 0 ? aboutDealer : aboutShop);
}

void UINpcShop::OpenGoldStore()
{
    OpenScreen<UICashStore>()->StartUIGoldStore(false);
}

void UINpcShop::OpenCashStore()
{
    OpenScreen<UICashStore>()->StartUICashStore(false);
}

// --- The goods

void UINpcShop::RefreshSlot()
{
    NpcShopSlotTimerSet(My<NpcShop>().slotRefleshTimeSpan);
    slots->ReInitScroll();
}

void UINpcShop::OnDrag()
{
    React(NpcShopPerson::DealerIsBrowsed, NpcShopPerson::SkipperIsBrowsed);
}

void UINpcShop::React(NpcShopPerson::Occasion dealers, NpcShopPerson::Occasion skippers)
{
    if (My<NpcShop>().npcShopDealerNum == 0)
        return;
    skipper->React(skippers);
    HiredDealer().React(dealers);
}

bool UINpcShop::HasRoomFor(int pieces)
{
    constexpr int noStorehouse = 34, storehouseFull = 35;
    const bool isThere = bool(FieldUnitManager::Instance()->GetUnitOfType(FIELD_STORAGE));
    if (isThere && (IsLed() || WareMaterialRestCount() >= pieces))
        return true;
    const auto popup = OpenScreen<UIPanelHVPopupScript>();
    if (!isThere)
    {
        popup->HVPopupSetting(Text(noStorehouse));
        return false;
    }
    popup->PopupWareVolume(Text(storehouseFull));
    popup->OkBtnCallback = callOf(this, &UINpcShop::WareUpgrade);
    return false;
}

void UINpcShop::NpcShopMtrlAdd(NpcShopSlotMtrlItem& card)
{
    const s_NpcShopSlotMtrlInfo slot = card.mtrlInfo;
    if (slot.sellState == 1 || My<NpcShop>().asking.lasts()) // there are other goods any moment
        return;
    doGuided("NpcShopMtrlBuy"_lesson + std::to_string(slot.slotNum), [&] {
        PlayClick();
        if (slot.mtrlNum == s_NpcShopSlotMtrlInfo::forVideo)
        {
            videoSlot = slot.slotNum;
            AdManager::Instance()->ShowRewardBasedVideo(e_AdRewardType::NpcShop);
            return false;
        }
        if (!HasRoomFor(slot.mtrlCount) || !MtrlBuyOk(slot))
            return false;
        FlyReward(card.slotMtrlIcon->object(), {e_RewardType::Mater, slot.mtrlNum, slot.mtrlCount}, true,
                  GetBezierCurveEndWorldPosition(e_RewardType::Mater));
        return true;
    });
}

bool UINpcShop::MtrlBuyOk(const s_NpcShopSlotMtrlInfo& slot)
{
    const auto user = UserDataManager::Instance();
    const auto currency = e_RewardType(slot.priceType);
    const bool isPaid = currency == e_RewardType::Cash   ? user->SpendCash(slot.price)
                        : currency == e_RewardType::Gold ? user->SpendGold(slot.price)
                                                         : false;
    if (!isPaid)
        return false;
    SendAnalyticsCustomEventSpendCurrency(currency, "해적만물상 재료 구입", slot.mtrlNum, 0, slot.price);
    InsertMaterialInven(slot.mtrlNum, slot.mtrlCount, false);
    DBSend_GetNpcStoreBuySlotItem(slot.slotNum);
    QuestManager::Instance()->QuestStateChange(eMissionKind::NPC_SHOP, 0, 1);
    MarkSold(slot.slotNum);
    return true;
}

void UINpcShop::MarkSold(int slot)
{
    NpcShop& shop = My<NpcShop>();
    shop.npcShopSlotMtrlInfoAllData[slot].sellState = 1;
    SaleShopItemChk();
    slots->ResetChildItems();
    React(NpcShopPerson::DealerSeesSale, NpcShopPerson::SkipperSells);
}

void UINpcShop::ServerViewBtnCallback()
{
    constexpr int npcShop = 3;
    const auto& all = My<NpcShop>().npcShopSlotMtrlInfoAllData;
    const auto slot = all.find(std::exchange(videoSlot, 0));
    const bool isOffered = slot != all.end() && slot->second.mtrlNum == s_NpcShopSlotMtrlInfo::forVideo;
    if (!isOffered || slot->second.sellState == 1) // there are other goods by now
        return;
    const int cash = slot->second.mtrlCount;
    SendAnalyticsCustomEventGetCurrency(e_RewardType::Cash, "동영상 보상", npcShop, 0, cash);
    DBSend_AdReward(e_AdRewardType::NpcShop, slot->first);
    UserDataManager::Instance()->AddCash(cash);
    FlyReward(slots->object(), {e_RewardType::Cash, 0, cash}, true, cashLabel->object().worldPosition());
    MarkSold(slot->first);
}

void UINpcShop::ExpandSlot(AskTwice& button)
{
    constexpr int townShop = 174;
    const NpcShop& shop = My<NpcShop>();
    const auto user = UserDataManager::Instance();
    const int price = shop.SlotPrice();
    if (IsLed())
        return;
    const bool canPay = user->GetCash() >= price;
    if ((canPay && !button.Press()) || !user->SpendCash(price))
        return;
    SendAnalyticsCustomEventSpendCurrency(e_RewardType::Cash, "슬롯 확장", townShop,
                                          int(shop.npcShopSlotMtrlInfoAllData.size()) + 1, price);
    start(RefreshAfter(DBSend_GetNpcStoreExpandSlot()));
}

Sequence UINpcShop::RefreshAfter(PendingAnswer slot)
{
    co_await slot;
    RefreshSlot();
}

// --- Other goods

void UINpcShop::NpcShopSlotTimerSet(Duration left)
{
    constexpr int soon = 28;
    const int seconds = int(left.wholeSeconds());
    if (seconds > 0)
        instant_price = Get_Instant_Cash3(seconds);
    gRefreshTimeLabel->text = seconds > 0 ? IntSecondToTimeString(seconds) : Text(soon);
    refreshPrice->text = toText(instant_price);
    RefreshAdSet();
}

void UINpcShop::RefreshAdSet()
{
    const bool isOpen = My<NpcShop>().npcShopRefreshAd.IsOpen();
    adRefreshBtn->setActive(isOpen);
    refreshBtn->setActive(!isOpen);
}

void UINpcShop::RefreshSlotCash()
{
    using enum UIPanelHVCashPopupScript::eCashMarketOrNpcShop;
    PlayClick();
    if (adRefreshBtn->activeSelf())
        return AdManager::Instance()->ShowRewardBasedVideo(e_AdRewardType::NpcShopRefresh);
    const auto popup = OpenScreen<UIPanelHVCashPopupScript>();
    popup->StartCashPopUpMarketOrNpcShop(NPC_SHOP, instant_price);
    popup->OkBtnClickCallback = [shop = Ref(this), price = instant_price](const std::any&) {
        if (shop)
            shop->RefreshConfirm(price);
    };
}

// The question may have stood there until other goods came by themselves.
void UINpcShop::RefreshConfirm(int price)
{
    NpcShop& shop = My<NpcShop>();
    if (shop.asking.lasts() || instant_price > price || !UserDataManager::Instance()->SpendCash(price))
        return;
    SendAnalyticsCustomEventSpendCurrency(e_RewardType::Cash, "해적만물상 새로고침", 0, 0, price);
    DBSend_GetNpcStoreRefresh(false, price);
}

void UINpcShop::MtrlRefreshAdCallback()
{
    DBSend_GetNpcStoreRefresh(true);
}

} // namespace quillhaven
