#include "social/market/ui_panel_market_map.h"

#include <algorithm>

#include "core/game_time_manager.h"
#include "core/lessons.h"
#include "core/state_manager.h"
#include "data/cash_prices.h"
#include "engine/layout.h"
#include "engine/random.h"
#include "engine/text.h"
#include "events/places/event_obj_ani.h"
#include "net/db_send_manager.h"
#include "rewards/reward_icons.h"
#include "services/ad_manager.h"
#include "shops/hv_cash_popup.h"
#include "shops/ui_cash_store.h"
#include "shops/ui_popup_one.h"
#include "social/market/social_market_manager.h"
#include "social/market/ui_social_shop_mtrl_sell.h"
#include "social/trade_house/block_trade.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/field_hud.h"
#include "ui/localization_manager.h"
#include "ui/money_labels.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/ui_main.h"
#include "ui/widgets/ask_twice.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int theMarket = 1;

} // namespace

const GameScreen<UIPanelMarketMap> marketMapScreen{e_UiPanel_MarketMap, "UIPanelMarketMap", {.z = -2000}};

void UIPanelMarketMap::describe(Class<UIPanelMarketMap> c)
{
    using T = UIPanelMarketMap;
    c.fields<&T::shopListParent, &T::timeGroup, &T::timeOverGroup, &T::adBalloon, &T::bonusInfo, &T::marketTitleLabel,
             &T::timeLabel, &T::goldLabel, &T::cashLabel, &T::marketRefleshPrice, &T::completeButton>();
    c.field<&T::scrollView>().field<&T::bonusMtrlIcon>(5);
    c.click("completeButton", &T::MarketRefresh).click("adBalloon", &T::MarketRefreshStart).lesson();
    c.click("exitBtn", &T::ExitBtnClick).click("guideBtn", &T::GuideBtnClick).lesson();
    c.click("goldObj", &T::GoldClick).lesson().click("cashObj", &T::CashClick).lesson();
}

// --- Opening

void UIPanelMarketMap::StartUIPanelMarketMap(int map, int openMyShop)
{
    constexpr int arrival = 80;
    HVSoundManager::Instance()->StartSound(arrival);
    UiManager::Instance()->GetUiMainScript()->UiPanelAlpha(0, false);
    HideHudBehind(object());
    TheMarket()->userMarketSellMtrlAddState = false;
    myShopTimerCallback = nullptr;
    Fill(map);
    ShowStalls(map, true);
    LetScroll();
    scrollView->resetPosition();
    if (openMyShop == OpenMarketAndMyShop)
        start(OpenMyShopCoroutine(RowAt(0)));
    if (const FieldUnitPtr market = FieldUnitManager::Instance()->GetUnitOfType(FIELD_MARKET))
        TutorialManager::Instance()->TutorialUnitClickCheck(*market);
    TellChange();
}

void UIPanelMarketMap::UIPanelMarketMapReset(int map, int openMyShop)
{
    Fill(map);
    ShowStalls(map, false);
    LetScroll();
    if (openMyShop == OpenMarketAndMyShop)
        start(OpenMyShopCoroutine(RowAt(0)));
    const auto own = FindOpenScreen<UISocialShopMtrlSell>(e_UiPanel_UserMarket);
    if (own && RowAt(0))
        own->MySocialShopSlotReset(RowAt(0)->mapShopData);
}

void UIPanelMarketMap::Fill(int map)
{
    const s_UserMarketMapData known = GetMarketMapDataByMapIndex(map);
    marketTitleLabel->text = marketMapAllData.find(map).name;
    userMarketMapAdInfo = known.marketMapAdInfo;
    renewal = GameTimeManager::Instance()->g_ServerTime + Duration::ofSeconds(known.refreshTime);
    shopListCount = int(known.shopList.size());
    completeButton->Ask(false);
    if (!FindOpenPanel(e_UiPanel_UserMarket))
        ShowMoney();
    ShowBonuses();
    restart(counting, CountDown());
}

void UIPanelMarketMap::ShowMoney()
{
    ShowMoneyOn(goldLabel, cashLabel);
}

void UIPanelMarketMap::ShowBonuses()
{
    const auto& bonuses = TheMarket()->marketBonusDataDic;
    const bool areThere = bonuses.size() >= bonusMtrlIcon.size();
    bonusInfo->setActive(areThere);
    auto bonus = bonuses.begin();
    for (size_t i = 0; areThere && i < bonusMtrlIcon.size(); ++i, ++bonus)
        IconTextureSetByRewardDate(bonusMtrlIcon[i],
                                   {.reward_kind = e_RewardType::Mater, .reward_value = bonus->first});
}

// Others take over the places of those who have left.
void UIPanelMarketMap::ShowStalls(int map, bool anew)
{
    const std::string row = "Prefabs/Q_UI_Prefabs/UI_MarketMap/MarketMapShopPrefab";
    const auto& places = marketMapAllData.find(map).shopPositionList;
    const s_UserMarketMapData known = GetMarketMapDataByMapIndex(map);
    const int count = int(std::min(places.size(), known.shopList.size()));
    const auto speakers = anew ? ShowMentIndex(int(known.shopList.size())) : std::pair(-1, -1);
    for (; stalls.size() > (anew ? 0 : size_t(count)); stalls.pop_back())
        stalls.back()->object().destroy();
    while (stalls.size() < size_t(count))
        stalls.push_back(instantiate(row, shopListParent)->get<MarketMapShopPrefab>());
    for (int i = 0; i < count; ++i)
    {
        stalls[size_t(i)]->object().setPosition(places[size_t(i)]);
        stalls[size_t(i)]->SetMarketMapShopPrefab(known.shopList[size_t(i)], i,
                                                  i == speakers.first || i == speakers.second);
    }
}

Ref<MarketMapShopPrefab> UIPanelMarketMap::RowAt(int position) const
{
    return size_t(position) < stalls.size() ? stalls[size_t(position)] : nullptr;
}

void UIPanelMarketMap::LetScroll()
{
    constexpr int inWindow = 6;
    scrollView->setEnabled(shopListCount > inWindow && !IsLed());
}

// One of the even places and one of the odd ones, each followed by who speaks; the last one may be nobody.
std::pair<int, int> UIPanelMarketMap::ShowMentIndex(int count) const
{
    if (count <= 1)
        return {-1, -1};
    const int even = randomInt(0, (count + 1) / 2) * 2, odd = randomInt(0, count / 2) * 2 + 1;
    return {even + 1, odd + 1};
}

// What has ended at the player's stall while they were away
void UIPanelMarketMap::TellChange()
{
    enum
    {
        Look = 1,
        Clerk,
    };
    constexpr int lookEnded = 1221, clerkEnded = 1222, bothEnded = 1223, waresInMail = 956;
    const int change = TheMarket()->myShopChangeFlag;
    if (change < Look || !RowAt(0))
        return;
    TutorialManager::Instance()->tutorialActiveEndStep.front() = 0;
    const int message = change == Look ? lookEnded : change == Clerk ? clerkEnded : bothEnded;
    OpenScreen<UIPopupOne>()->PopSocAlert(Text(message), change == Clerk ? "" : Text(waresInMail), RowAt(0)->object());
    DBSend_SocDelAlert(theMarket);
}

// First the player reads what has ended there: that may lead them to something new.
Sequence UIPanelMarketMap::OpenMyShopCoroutine(Ref<MarketMapShopPrefab> row)
{
    const auto isQuiet = [] { return !UiManager::Instance()->UITouchLockState() && !IsOpen(e_UiPanel_PopupOne); };
    co_await seconds(0.1);
    co_await until(isQuiet); // the market is still opening
    if (row && TheMarket()->myShopOpenDelay)
        row->OnClick();
}

// --- Other stalls

Sequence UIPanelMarketMap::CountDown()
{
    for (;;)
    {
        const int left = std::max(int(GameTimeManager::Instance()->RemainSeccondFromSystemDateTime(renewal)), 0);
        TimeLabelUpdate(left);
        ShowVideoOffer();
        if (const auto call = myShopTimerCallback)
            call();
        co_await seconds(1);
    }
}

void UIPanelMarketMap::TimeLabelUpdate(int seconds)
{
    constexpr int unit = 29;
    timeGroup->setActive(seconds > 0);
    timeOverGroup->setActive(seconds == 0);
    timeLabel->text = IntSecondToTimeString(seconds);
    instant_price = Get_Instant_Cash3(seconds);
    marketRefleshPrice->text = toText(instant_price) + " " + Text(unit);
}

void UIPanelMarketMap::ShowVideoOffer()
{
    const auto& videos = userMarketMapAdInfo;
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    adBalloon->setActive(renewal > now && UserDataManager::Instance()->UserLevel() >= videos.adActiveLevel &&
                         videos.adCountAll < videos.adCountAllStd && videos.adCount < videos.adCountStd &&
                         videos.adNextTime <= now);
}

void UIPanelMarketMap::MarketRefreshStart()
{
    PlayClick();
    if (adBalloon->activeSelf())
        return AdManager::Instance()->ShowRewardBasedVideo(e_AdRewardType::MarketMap);
    using Popup = UIPanelHVCashPopupScript;
    DBSendManager::Instance()->BuyMtrlLogInfo.SetInfo(FIELD_MARKET);
    const auto popup = OpenScreen<Popup>();
    popup->StartCashPopUpMarketOrNpcShop(Popup::eCashMarketOrNpcShop::MARKET_MAP, instant_price);
    popup->OkBtnClickCallback = [market = Ref(this)](const std::any&) {
        if (market)
            market->MarketRefreshConfirm();
    };
}

void UIPanelMarketMap::MarketRefreshConfirm()
{
    PlayClick();
    Refresh(MarketRenewalForCash);
}

void UIPanelMarketMap::MarketRefresh()
{
    PlayClick();
    if (UserDataManager::Instance()->GetCash() < instant_price)
        return OpenScreen<UIPopupLackGoldCash>()->UIPopupLackCash();
    if (completeButton->Press())
        Refresh(MarketRenewalForCash);
}

void UIPanelMarketMap::ServerViewBtnCallback()
{
    Refresh(MarketRenewalForVideo);
}

void UIPanelMarketMap::Refresh(MarketRenewal kind)
{
    const int cash = kind == MarketRenewalForCash ? instant_price : 0;
    if (renewing.lasts() || (cash > 0 && !UserDataManager::Instance()->SpendCash(cash)))
        return;
    renewing = DBSend_GetMarketMapListData(theMarket, OpenMarketOnly, kind, cash).Request();
}

// --- The rest

vec3 UIPanelMarketMap::GetMarketMapBezierCurveEndWorldPosition(e_RewardType kind) const
{
    return kind == e_RewardType::Gold   ? goldLabel->object().worldPosition()
           : kind == e_RewardType::Cash ? cashLabel->object().worldPosition()
                                        : vec3(0);
}

void UIPanelMarketMap::GoldClick()
{
    PlayClick();
    OpenScreen<UICashStore>()->StartUIGoldStore(false);
}

void UIPanelMarketMap::CashClick()
{
    PlayClick();
    OpenScreen<UICashStore>()->StartUICashStore(false);
}

void UIPanelMarketMap::GuideBtnClick()
{
    constexpr int page = 137;
    PlayClick();
    OpenGuide(page);
}

void UIPanelMarketMap::Close()
{
    constexpr int leaving = 1;
    HVSoundManager::Instance()->StopLoopSound();
    HVSoundManager::Instance()->StartSound(leaving);
    counting.stop();
    myShopTimerCallback = nullptr;
    StopShowingMoney();
    UiManager::Instance()->CloseUiPanelGameObj(object());
    if (std::exchange(TheMarket()->userMarketSellMtrlAddState, false))
        EventObjAni(e_EventObjAniTarget_MarketShip, e_EventObjAniType_Action);
}

} // namespace quillhaven
