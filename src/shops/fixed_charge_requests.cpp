#include "shops/fixed_charge_requests.h"

#include <algorithm>

#include "core/analytics.h"
#include "core/game_time_manager.h"
#include "data/game_data_manager.h"
#include "engine/json.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "production/storehouse/inventory.h"
#include "shops/catalogue.h"
#include "shops/package_tables.h"
#include "shops/store_purchases.h"
#include "shops/ui_cash_store.h"
#include "shops/ui_popup_package_buy.h"
#include "town/people/citizen_manager.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr std::string_view dayAndTime = "yyyyMMddHHmmss";

std::vector<s_RewardItemData> ReadGifts(const Answer& list)
{
    std::vector<s_RewardItemData> gifts;
    for (const Answer& line : list)
    {
        const auto kind = e_RewardType(line[0].AsInt());
        const int value = Number(line[1]), third = Number(line[2]);
        const bool isGraded = kind == e_RewardType::GradedCharacter;
        gifts.push_back({.reward_kind = kind,
                         .reward_value = value,
                         .reward_amount = isGraded ? 0 : third,
                         .reward_grade = isGraded ? third : 0});
    }
    return gifts;
}

// Whoever comes with it walks in, at the latest when its gifts have been seen.
void WelcomeSubscription(int billingIndex)
{
    const StoreOffer offer = FindStoreOffer(billingIndex);
    const auto& running = My<Subscriptions>().gFixedChargePackge.subscribeFixedChargeList;
    const auto bought = offer.package ? std::ranges::find(running, offer.package->index, &s_FixedChargeData::packageIdx)
                                      : running.end();
    if (bought == running.end())
        return;
    UiManager::Instance()->CloseUiPanelType(e_UiPanel_FixedChargeBuyPopup);
    if (const auto store = FindOpenScreen<UICashStore>())
        store->SystemCloseCall();
    const s_PackageData& package = *offer.package;
    if (package.packageProduct.empty())
        CitizenManager::Instance()->MakeDirectCitizen(e_CitizenType::CitizenType5, bought->fieldCharIdx,
                                                      bought->uniqueIdx, true, 0);
    else
        OpenScreen<UIPopupPackageBuy>()->StartFixedChargeReward(package.packageProduct, package.package_name, *bought);
    OrderedJson values = UserValues();
    values["Cash_PRODUCT_BillingIndex"] = billingIndex;
    values["Cash_PRODUCT_ProductIndex"] = package.index;
    SendAllAnalyticsCustomEvent("CASH_MonthPkg_BUY", values);
    values["Cash_PRODUCT_Type"] = int(offer.type);
    SendAllAnalyticsCustomEvent("CASH_PRODUCT_BUY", values);
}

// [level, next day, [[id, package, end, character, last gift], …], [[gift, …], …]]
void DBCallBack_FixedChargeInfo(const Answer& answer)
{
    const Answer &data = answer["data"], &asked = answer["pong"];
    const int bought = asked[1].AsInt() == BuySubscription ? Number(asked[2]) : 0;
    if (HadToday(answer, bought))
        return;
    s_FixedCharge& charge = My<Subscriptions>().gFixedChargePackge;
    charge.Init();
    charge.fixedChargeOpenLevel = Number(data[0]);
    charge.receiveResetTime = readInstant(data[1].AsText(), dayAndTime);
    for (size_t i = 0; i < data[2].size(); ++i)
    {
        const Answer& row = data[2][i];
        charge.subscribeFixedChargeList.push_back({.uniqueIdx = Number(row[0]),
                                                   .packageIdx = Number(row[1]),
                                                   .fixedChargeEndTime = readInstant(row[2].AsText(), dayAndTime),
                                                   .fieldCharIdx = Number(row[3]),
                                                   .recentRewardAcceptTime = readInstant(row[4].AsText(), dayAndTime),
                                                   .isSubscribing = true,
                                                   .rewardItemList = ReadGifts(data[3][i])});
    }
    GetFixedChargeDataChange();
    CheckFixedCharge();
    if (bought > 0)
        WelcomeSubscription(bought);
}

// The gift is the player's whoever is still there to hand it over. It is that of the day on which it was asked for.
void TakeGift(int id, Instant time)
{
    for (s_FixedChargeData& each : My<Subscriptions>().gFixedChargePackge.subscribeFixedChargeList)
    {
        if (each.uniqueIdx != id)
            continue;
        each.recentRewardAcceptTime = time;
        each.isReceivedReward = true;
        for (const s_RewardItemData& gift : each.rewardItemList)
            AddInvenItem(gift, {.saveType = e_SaveActivityType::CHAR});
    }
}

Sequence CoCheckFixedCharge()
{
    Subscriptions& charges = My<Subscriptions>();
    while (!charges.gFixedChargePackge.subscribeFixedChargeList.empty())
    {
        Instant& nextDay = charges.gFixedChargePackge.receiveResetTime;
        if (nextDay <= GameTimeManager::Instance()->g_ServerTime)
            nextDay += 24h;
        const Instant today = nextDay - Duration(24h);
        for (s_FixedChargeData& subscription : charges.gFixedChargePackge.subscribeFixedChargeList)
        {
            subscription.isSubscribing = subscription.fixedChargeEndTime > GameTimeManager::Instance()->g_ServerTime;
            if (subscription.isSubscribing)
                subscription.isReceivedReward = subscription.recentRewardAcceptTime >= today;
        }
        co_await seconds(1);
    }
}

} // namespace

const ServerModes subscriptionModes{
    {"mpackinfo", Script::User, DBCallBack_FixedChargeInfo, comesOnceADay},
    {"mpackreward", Script::User, nullptr, {.target = {1, "CallBackDailyReward"}}},
};

PendingAnswer DBSend_FixedChargeInfo(int callType, int billingIndex)
{
    return Send("mpackinfo", {}, {.ping = {callType, billingIndex}});
}

PendingAnswer DBSend_FixedChargeReward(int subscription)
{
    const auto take = [subscription, asked = GameTimeManager::Instance()->g_ServerTime](const Answer& answer) {
        const std::string taken = answer["taken"].AsText();
        TakeGift(subscription, taken.empty() ? asked : readInstant(taken, dayAndTime));
    };
    return Send("mpackreward", {subscription}, {.ping = {subscription}}).Then(take);
}

void CheckFixedCharge()
{
    WithSession().restart(My<Subscriptions>().gCheckFixedChargeCoroutine, CoCheckFixedCharge());
}

} // namespace quillhaven
