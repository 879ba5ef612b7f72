#include "social/market/ui_market_manager.h"

#include <algorithm>

#include "core/game_time_manager.h"
#include "core/lessons.h"
#include "social/market/market_requests.h"
#include "social/market/social_market_manager.h"
#include "social/market/stall_models.h"
#include "social/market/stall_step.h"
#include "social/market/ui_market_item_buy_complete_popup.h"
#include "social/market/ui_panel_market_map.h"
#include "social/market/ui_popup_market_item_select.h"
#include "social/market/ui_social_shop_mtrl_sell.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/money_labels.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"

namespace quillhaven
{

namespace
{

MarketOffer Rented(const std::vector<MarketOffer>& offers) // or one of zeros
{
    const auto rented = std::ranges::find_if(offers, &MarketOffer::IsRented);
    return rented != offers.end() ? *rented : MarketOffer();
}

} // namespace

const GameScreen<UIMarketManager> marketManagerScreen{e_UiPanel_MarketManager, "UIPanelMarketManager", {.z = -4800}};

void UIMarketManager::describe(Class<UIMarketManager> c)
{
    using T = UIMarketManager;
    c.fields<&T::shopToggle, &T::npcToggle, &T::marketItemScroll, &T::shopParent, &T::charParent,
             &T::marketItemBuyButton, &T::marketItemHaveMark, &T::marKetItemNameLabel, &T::bonusLabel,
             &T::marketTimeLabel, &T::marketItemPriceLabel, &T::goldLabel, &T::cashLabel, &T::marketItemPriceIcon>();
    c.click("exitBtn", &T::ExitBtnClick).click("backBtn", &T::BackBtnClick);
    c.click("marketItemBuyButton", &T::MarketItemBuyPop).lesson("MarketItemBuyButtonClick");
}

void UIMarketManager::on_create()
{
    shopToggle->onChange = {callOf(this, &UIMarketManager::ClickItem, int(MARKET_SHOP))};
    npcToggle->onChange = {callOf(this, &UIMarketManager::ClickItem, int(MARKET_NPC))};
}

void UIMarketManager::StartUIMarketManager(Ref<UIPanelMarketMap> market, bool background)
{
    uIPanelMarketMap = market;
    bgEnable = background;
    shownLook = shownClerk = -1;
    ShowMoneyOn(goldLabel, cashLabel);
    InitTab();
    if (market)
        market->myShopTimerCallback = callOf(this, &UIMarketManager::MyShopTimer);
}

// --- What there is

void UIMarketManager::InitTab()
{
    constexpr int clerkEnded = 2;
    const bool needsClerk = TheMarket()->myShopChangeFlag == clerkEnded;
    const auto first = needsClerk ? npcToggle : shopToggle;
    firstTabState = true;
    if (first->value())
        ClickItem(needsClerk ? MARKET_NPC : MARKET_SHOP);
    else
        first->setValue(true);
    firstTabState = false;
}

void UIMarketManager::ClickItem(int kind)
{
    const bool isOfLooks = kind == MARKET_SHOP;
    const std::string action = isOfLooks ? "ShopToggle"_lesson : "MarketMyShopEmployeeTab"_lesson;
    const auto tutorial = TutorialManager::Instance();
    if (!(isOfLooks ? shopToggle : npcToggle)->value() || (!firstTabState && !tutorial->TutorialPassByValue(action)))
        return;
    if (!firstTabState)
        PlayClick();
    std::vector<MarketOffer> offers;
    if (isOfLooks)
        for (const s_MarketMapShopData& look : TheMarket()->marketMapShopList)
            offers.push_back(OfferOfLook(look.index));
    else
        for (const s_MarketMapEmployeeData& clerk : TheMarket()->marketMapEmployeeList)
            offers.push_back(OfferOfClerk(clerk.index));
    chosen = Rented(offers);
    if (chosen.index == 0 && !offers.empty())
        chosen = offers.front();
    marketItemScroll->ShowOffers(std::move(offers));
    ShowChosen();
    tutorial->TutorialNextStep(action);
}

void UIMarketManager::MarketItemClick(int position)
{
    PlayClick();
    doGuided("MarketItemClick"_lesson + std::to_string(position + 1), [&] {
        chosen = marketItemScroll->Offers().at(size_t(position));
        marketItemScroll->ShowState();
        ShowChosen();
    });
}

void UIMarketManager::ShowChosen()
{
    constexpr int left = 264;
    const Instant end = chosen.RentedUntil();
    marketItemBuyButton->setActive(!end.isSet() && chosen.index > 0);
    marketItemHaveMark->setActive(end.isSet());
    marKetItemNameLabel->text = chosen.name;
    bonusLabel->text = chosen.BonusText();
    marketItemPriceIcon->spriteName = chosen.PriceIcon();
    marketItemPriceLabel->text = chosen.PriceText();
    const Duration time = end.isSet() ? GameTimeManager::Instance()->RemainTimeSpanFromSystemDateTime(end)
                                      : std::chrono::seconds(chosen.time);
    marketTimeLabel->text = IntTimeSpanToTimeStringForLab(time, end.isSet() ? Text(left) : "", false);
    ShowModels();
}

// The player tries on what they have chosen: their own clerk in another stall, or another clerk in their own.
void UIMarketManager::ShowModels()
{
    const s_UserMarketMapShopData own = TheMarket()->GetMyShopData();
    const int look = chosen.kind == MARKET_SHOP ? chosen.index : own.shopIndex,
              clerk = chosen.kind == MARKET_NPC ? chosen.index : own.npcIndex;
    if (std::exchange(shownLook, look) != look)
        ShowStall(shopParent, look);
    if (std::exchange(shownClerk, clerk) != clerk)
        ShowClerk(charParent, marketMapEmployeeAllData.find(clerk));
}

void UIMarketManager::MyShopTimer()
{
    StallStep();
    marketItemScroll->ShowState();
    ShowChosen();
}

// --- Renting it

void UIMarketManager::MarketItemBuyPop()
{
    PlayClick();
    const auto popup = OpenScreen<UIPopupMarketItemSelect>();
    popup->UIPopupMarketItemSelectStart(Rented(marketItemScroll->Offers()), chosen);
    popup->OkBtnClickCallback = callOf(this, &UIMarketManager::MarketItemBuyCallback);
}

void UIMarketManager::MarketItemBuyCallback()
{
    if (!chosen.Pay())
        return;
    // The server will tell the end more exactly.
    const Instant end = GameTimeManager::Instance()->g_ServerTime + Duration::ofSeconds(chosen.time);
    if (chosen.kind == MARKET_SHOP)
    {
        DBSend_GetMarketShopBuy(chosen.index, TheMarket()->lastOpenMapIndex);
        TheMarket()->SetMyShopLook(chosen.index, end);
    }
    else
    {
        DBSend_GetMarketNpcBuy(chosen.index, TheMarket()->lastOpenMapIndex);
        TheMarket()->SetMyShopClerk(chosen.index, end);
    }
    marketItemScroll->ShowState();
    ShowChosen();
    OpenScreen<UIMarketItemBuyCompletePopup>()->UIMarketItemBuyCompletePopupStart(chosen);
}

// --- Leaving

void UIMarketManager::Close()
{
    if (!bgEnable)
    {
        SystemCloseCall();
        if (const auto stall = FindOpenScreen<UISocialShopMtrlSell>(e_UiPanel_UserMarket)) // it has stood below
            stall->StartSocialShopMtrlSell(TheMarket()->GetMyShopData());
        return;
    }
    if (uIPanelMarketMap)
    {
        uIPanelMarketMap->myShopTimerCallback = nullptr;
        uIPanelMarketMap->ShowMoney();
    }
    GuidedScreen::Close();
}

void UIMarketManager::SystemCloseCall()
{
    if (uIPanelMarketMap)
        uIPanelMarketMap->myShopTimerCallback = nullptr;
    UiManager::Instance()->CloseUiPanelGameObj(object());
}

} // namespace quillhaven
