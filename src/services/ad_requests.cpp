/*
 * Asks the server about videos, subscriptions, daily gifts and offers, and applies the answers to
 * AdManager, the inventory and the screens. adModes ties each mode name to its script and, where
 * an answer has to be applied here, to a callback. What a request puts into its ping is read back
 * from "pong" in the callback, from index 1 on, which tells it what was asked. For the daily
 * gifts, one answer fills the list and times in AdManager, and the answer to a claim hands out the
 * current gift and moves the index on.
 */
#include "services/ad_requests.h"

#include "core/analytics.h"
#include "core/state_manager.h"
#include "core/town_news.h"
#include "engine/json.h"
#include "engine/text.h"
#include "heroes/book/hero_collection.h"
#include "net/db_send_manager.h"
#include "net/reward_answers.h"
#include "net/server_modes.h"
#include "production/storehouse/inventory.h"
#include "rewards/reward_flights.h"
#include "services/ad_manager.h"
#include "services/ui_panel_daily_ad.h"
#include "shops/store_purchases.h"
#include "shops/ui_popup_package_buy.h"
#include "town/people/citizen_manager.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

void DBSend_AdStatus(e_AdRewardType type, e_AdStatus status)
{
    // The key is read at sending, so all statuses sent before the next SetUniqueAdKey belong to
    // the same video.
    Send("adstatus", {type, status, AdManager::Instance()->GetUniqueAdKey()}, {.netLock = false});
}

PendingAnswer DBSend_AdReward(e_AdRewardType type, int extra)
{
    return Send("adreward", {type, extra});
}

// The company of whoever pays for it walks among the people.
const TownNews subscriptionNews{
    {.mode = "adinfo", .ask = [] { return DBSend_NoAdsInfo(""); }, .of = TownOf::Player, .onceBuilt = true}};
// Asks with 0, so the answer doesn't count as a renewal.
const TownOpenings dailyVideoOpens{{[] { DBSend_DailyADInfo(0); }, TownOf::Player}};

PendingAnswer DBSend_NoAdsInfo(std::string_view iapID)
{
    // The bought package travels only in the ping, by which the callback tells a purchase from a
    // plain query.
    return Send("adinfo", {}, {.ping = {iapID}});
}

void DBSend_DailyADInfo(int renewalType)
{
    // Nothing is asked while the player is in someone else's town.
    if (IsOwnTown())
        Send("dailyadinfo", {renewalType}, {.ping = {renewalType}, .netLock = false});
}

void DBSend_DailyADReward(int place)
{
    // Set before sending. The answer to the claim lowers it, and so does an answer with the day's
    // gifts, as long as it holds data.
    AdManager::Instance()->IsDailyAdRewradState = true;
    SendInTurn("dailyadreward", {place}).IfEnded([] { DBSend_DailyADInfo(0); });
}

PendingAnswer DBSend_GetOfferWallAlert(int type)
{
    return Send("offerwallalert", {type}, {.ping = {type}, .netLock = false});
}

void DBSend_GetOfferWallReward(int amount)
{
    Send("offerwallreward", {amount, UserDataManager::Instance()->GetData()}, {.netLock = false});
}

namespace
{

// --- Subscriptions

void WelcomeNoAdsPackage(int billingIndex)
{
    constexpr int noAds = 6;
    const auto screens = UiManager::Instance();
    for (const e_UiPanel shop : {e_UiPanel_FixedChargeBuyPopup, e_UiPanel_CashStore})
        if (IsOpen(shop))
            screens->CloseUiPanelType(shop);
    const s_NoAdsPackageData& package = AdManager::GetNoAdsPackageDataByBillingIndex(billingIndex);
    // A package with rewards is presented on its own screen; one without has its character walk
    // into town directly.
    if (!package.rewardItemList.empty())
        OpenScreen<UIPopupPackageBuy>()->StartNoAds(package);
    else
        CitizenManager::Instance()->MakeDirectCitizen(e_CitizenType::CitizenType6, package.package_character, -1, true,
                                                      package.index);
    OrderedJson values = UserValues();
    values["Cash_PRODUCT_Type"] = noAds;
    values["Cash_PRODUCT_BillingIndex"] = billingIndex;
    values["Cash_PRODUCT_ProductIndex"] = package.index;
    SendAllAnalyticsCustomEvent("CASH_PRODUCT_BUY", values);
}

void DBCallBack_NoAdsInfo(const Answer& answer)
{
    const int bought = Number(answer["pong"][1]);
    if (HadToday(answer, bought))
        return;
    const Answer& subscriptions = answer["data"];
    if (subscriptions.empty())
        return;
    // After a purchase this is told to create no citizen, since WelcomeNoAdsPackage follows and
    // decides how the welcome goes.
    for (const Answer& each : subscriptions)
        AdManager::Instance()->UpdateNoAdsData(Number(each[0]), readInstant(each[1].AsText()), bought <= 0);
    // Comes after the loop, so that the new end times are in place when the welcome opens its
    // screen.
    if (bought > 0)
        WelcomeNoAdsPackage(bought);
}

// --- The day's gifts

std::vector<s_RewardItemData> ReadGifts(const Answer& ladder)
{
    std::vector<s_RewardItemData> gifts;
    // An entry needs at least three fields; shorter ones are left out of the list.
    for (const Answer& gift : ladder)
        if (gift.size() > 2)
            gifts.push_back(RewardIn(gift));
    return gifts;
}

void CloseDailyAds()
{
    if (const auto screen = FindOpenScreen<UIPanelDailyAd>())
        screen->ExitPanel();
}

void DBCallBack_DailyADInfo(const Answer& answer)
{
    constexpr int renewed = 1;
    const Answer& data = answer["data"];
    // An empty answer changes nothing, not even the flag of a claim under way.
    if (data.empty())
        return;
    const auto ads = AdManager::Instance();
    ads->IsDailyAdRewradState = false; // what was asked before a restart is never answered
    ads->DailyAdRewardIndex = Number(data[0]);
    ads->dailyAdRewardList = ReadGifts(data[1]);
    ads->dailyAdDelayTime = readInstant(data[2].AsText());
    ads->dailyAdResetTime = readInstant(data[3].AsText());
    // The fifth field is optional; without it the level known so far stays.
    if (data.size() > 4)
        ads->DailyAdUserLevel = Number(data[4]);
    // Started only once the list and both times are set.
    ads->StartDailyAdTimeCheck();
    // The first answer of a run leaves the popup state as it is. A later one sets it if it was
    // asked with 1; asked with 0, it keeps the old value, as |= can't lower it.
    const bool isFirst = !std::exchange(ads->IsInitDailyAdFirstPopupState, true);
    ads->DailyAdFirstPopupState |= !isFirst && answer["pong"][1].AsInt() == renewed;
    CloseDailyAds();
}

void DBCallBack_DailyADReward(const Answer& answer)
{
    const auto ads = AdManager::Instance();
    const Answer& data = answer["data"];
    // Lowered before the check for data, so that a refused claim doesn't block the next one.
    ads->IsDailyAdRewradState = false;
    if (data.empty())
        return;
    // Read before DailyAdRewardIndex moves: with the index at 2, gift 2 is handed out, and only
    // then does the server's new index take over.
    const s_RewardItemData gift = ads->GetCurrentDailyAdRewardItemData();
    AddInvenItem(gift);
    // The gift is in the inventory by now; without a HUD only the flight is left out.
    if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
        FlyReward(hud->object().child("dailyAdObj"), gift, true, GetBezierCurveEndWorldPosition(gift.reward_kind));
    CloseDailyAds();
    ads->dailyAdDelayTime = readInstant(data[2].AsText());
    ads->DailyAdRewardIndex = Number(data[0]);
    // Starts again because the delay has changed.
    ads->StartDailyAdTimeCheck();
}

// --- Offers

void DBCallBack_GetOfferWallAlert(const Answer& answer)
{
    const Answer& data = answer["data"];
    if (data.empty())
        return;
    // The type sent in the ping serves as the index of the house; `at` throws if it is out of
    // range.
    const auto house = size_t(answer["pong"][1].AsInt());
    // This time comes as fourteen digits without separators, unlike the others read here, and so
    // needs its format spelled out.
    My<OfferHouses>().userADUnitReopenTimeArr.at(house) = readInstant(data[0].AsText(), "yyyyMMddHHmmss");
}

} // namespace

// Modes without a callback have nothing to apply here; for "adreward" the caller gets the
// PendingAnswer instead.
const ServerModes adModes{
    {"adstatus", Script::User},
    {"adreward", Script::User},
    {"adinfo", Script::Ad, DBCallBack_NoAdsInfo, comesOnceADay},
    {"dailyadinfo", Script::Daily, DBCallBack_DailyADInfo},
    {"dailyadreward", Script::Daily, DBCallBack_DailyADReward},
    {"offerwallalert", Script::User, DBCallBack_GetOfferWallAlert},
    {"offerwallreward", Script::User},
};

} // namespace quillhaven
