#include "shops/store_purchases.h"

#include <algorithm>

#include "core/analytics.h"
#include "data/game_data_manager.h"
#include "engine/json.h"
#include "events/passes/ui_battle_pass.h"
#include "events/passes/ui_panel_level_pass.h"
#include "guild/chat/socket_io_manager.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "quests/quest_manager.h"
#include "services/ad_requests.h"
#include "shops/buy_history.h"
#include "shops/catalogue.h"
#include "shops/fixed_charge_requests.h"
#include "shops/offer_tables.h"
#include "shops/package_offers.h"
#include "shops/piggy_bank_requests.h"
#include "shops/store/goods.h"
#include "shops/ui_cash_store.h"
#include "shops/ui_panel_period_package.h"
#include "shops/ui_popup_package_buy.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/question.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

using Rewards = std::vector<s_RewardItemData>;

OrderedJson PlayerNow()
{
    const auto user = UserDataManager::Instance();
    return {{"User_Level", user->UserLevel()},
            {"User_Current_Gold", user->GetGold()},
            {"User_Current_Cash", user->GetCash()}};
}

void TellOfPurchase(std::string_view event, e_IAPProductType type, int billingIndex, int index, int subIndex)
{
    OrderedJson product{{"Cash_PRODUCT_BillingIndex", billingIndex},
                        {"Cash_PRODUCT_ProductIndex", index},
                        {"Cash_PRODUCT_ProductSubIndex", subIndex}};
    OrderedJson values = PlayerNow();
    values.update(product);
    SendAllAnalyticsCustomEvent(event, values);
    values = PlayerNow();
    values["Cash_PRODUCT_Type"] = int(type);
    values.update(product);
    SendAllAnalyticsCustomEvent("CASH_PRODUCT_BUY", values);
    SendAllAnalyticsRevenue(BillingAllData.find(billingIndex).billingIdGoogle, "", type, billingIndex, index, subIndex);
}

void ShowRewards(const Rewards& rewards, const std::string& title, int freeCash)
{
    OpenScreen<UIPopupPackageBuy>()->StartPackageBuyReward(rewards, title, freeCash);
}

void CloseStore()
{
    if (const auto store = FindOpenScreen<UICashStore>())
        store->SystemCloseCall();
}

void DeliverGood(const s_CashStore& good, int64_t amount)
{
    ReceiveGoods(good, amount);
    if (!IsForCash(good))
        return;
    OrderedJson values = PlayerNow();
    values["Buy_Gold_amount"] = amount;
    SendAllAnalyticsCustomEvent("GOLD_BUY", values);
}

void DeliverPackage(const s_PackageData& package)
{
    CountPurchase(int(e_IAPProductType::PACKAGE), package.index, package.sub_index);
    CloseStore();
    ShowRewards(package.packageProduct, package.package_name, package.cash_amount_free);
    TellOfPurchase("CASH_PACKAGE_BUY", e_IAPProductType::PACKAGE, package.billing_index, package.index,
                   package.sub_index);
}

void DeliverBattlePass()
{
    s_BattlePassData& pass = QuestManager::Instance()->battlePassData;
    pass.bettle_pass_buy_state = 1;
    if (const auto screen = FindOpenScreen<UIBattlePass>())
        screen->BattlePassRewardRefresh();
    SocketIOManager::Instance()->ChatSendDataSet(eChatType::BATTLE_PASS, std::to_string(pass.season_mission_index));
}

void DeliverLevelPass(const s_PackageData& package)
{
    CountPurchase(int(e_IAPProductType::LEVEL_PASS), package.index, package.sub_index);
    if (const auto screen = FindOpenScreen<UIPanelLevelPass>())
        screen->CallBackBuyPackage(package.index);
    UiManager::Instance()->CloseUiPanelType(e_UiPanel_LevelPassCashPopup);
}

// The first offer of which nothing is left goes.
void DropBoughtUpPage()
{
    PackageOffers& state = My<PackageOffers>();
    auto& offers = state.CurrentPeriodPackageIndexList;
    std::erase_if(offers, [found = false](const s_PeriodPackageSaleEndTimeData& offer) mutable {
        return !found && (found = IsBoughtUp(periodPackageAllData.findAll(offer.index)));
    });
    state.CurrentPeriodPackageIndex = std::min(state.CurrentPeriodPackageIndex, std::max(int(offers.size()) - 1, 0));
}

void DeliverRow(const s_ConditionalPeriodData& row, e_IAPProductType type)
{
    const bool isOfPeriod = type == e_IAPProductType::PERIOD_PACKAGE;
    CountPurchase(row);
    if (const auto page = FindOpenScreen<UIPanelPeriodPackage>())
        page->ExitPanel();
    CloseStore();
    Rewards rewards;
    for (const s_ConditionalPeriodProductData& product : row.productList)
        rewards.push_back(product.reward_data);
    ShowRewards(rewards, row.package_name, row.freeCash);
    if (isOfPeriod)
        DropBoughtUpPage();
    StartUpdatePeriodPackageTimeLabel(); // it hides the shortcut when nothing is left
    TellOfPurchase(isOfPeriod ? "CASH_ConditionalPeriod_BUY" : "CASH_ConditionalType_BUY", type, row.billing_index,
                   row.package_index, row.package_sub_index);
}

// What gold, gems and the bank bring where no server says so
int64_t AmountOf(const StoreOffer& offer)
{
    return offer.good ? GetAmount(*offer.good) + GetBonusAmount(*offer.good)
                      : UserDataManager::Instance()->gPiggyBankData.currentPoint;
}

void Deliver(const StoreOffer& offer, int64_t amount)
{
    switch (offer.type)
    {
    case e_IAPProductType::GOLD:
    case e_IAPProductType::CASH:
        return DeliverGood(*offer.good, amount);
    case e_IAPProductType::PACKAGE:
        return DeliverPackage(*offer.package);
    case e_IAPProductType::PERIOD_PACKAGE:
    case e_IAPProductType::TYPE_PACKAGE:
        return DeliverRow(*offer.row, offer.type);
    case e_IAPProductType::BATTLE_PASS:
        return DeliverBattlePass();
    case e_IAPProductType::LEVEL_PASS:
        return DeliverLevelPass(*offer.package);
    case e_IAPProductType::PIGGY_BANK:
        return ReceivePiggyBank(amount);
    default:
        return;
    }
}

// Some packages have a price in the game's own money.
void TakePrice(const Answer& price)
{
    const auto user = UserDataManager::Instance();
    if (e_RewardType(price[0].AsInt()) == e_RewardType::Gold)
        user->SpendGold(price[1].AsInt());
    else if (e_RewardType(price[0].AsInt()) == e_RewardType::Cash)
        user->SpendCash(price[1].AsInt());
}

// [billing index, [[kind, value, amount], …], [currency, price]], or nothing where our server isn't there to ask
void TakeOffer(int billingIndex, const Answer& answer)
{
    const Answer& data = answer["data"];
    const StoreOffer offer = FindStoreOffer(billingIndex);
    if (HadToday(answer, billingIndex))
        return;
    TakePrice(data[2]);
    Deliver(offer, data.empty() ? AmountOf(offer) : data[1][0][2].AsInt());
    if (const auto hud = UiManager::Instance()->GetUiMainScript(); hud && hud->starterPackageObj->active())
        hud->SetShortcutStarterPackage();
}

} // namespace

bool HadToday(const Answer& answer, int billingIndex)
{
    constexpr int moreTomorrow = 84003;
    if (billingIndex > 0 && ComesEachDay(billingIndex))
        RestUntilTomorrow(billingIndex);
    if (answer["retcd"].AsInt() != hadToday)
        return false;
    DBSend_MyGoodsCnt(); // the store has offered what rests
    ShowMessage(Text(moreTomorrow));
    return true;
}

const ServerModes storePurchaseModes{
    {"storeoffer", Script::Payment, nullptr, {.judgesItself = true, .accepted = {0, hadToday}, .isOurs = true}}};

Pending<bool> DeliverBoughtOffer(int billingIndex)
{
    const auto take = [billingIndex](const Answer& answer) { TakeOffer(billingIndex, answer); };
    const auto isDelivered = [](const Answer& answer) { return answer["retcd"].AsInt() == 0; };
    switch (IsToBeHad(billingIndex) ? GetIAPProductType(billingIndex) : e_IAPProductType::NONE)
    {
    case e_IAPProductType::FIXED_CHARGE:
        return {DBSend_FixedChargeInfo(BuySubscription, billingIndex), isDelivered};
    case e_IAPProductType::NO_ADS:
        return {DBSend_NoAdsInfo(std::to_string(billingIndex)), isDelivered};
    case e_IAPProductType::NONE:
        return {PendingAnswer::Here(), [](const Answer&) { return false; }};
    default:
        return {Send("storeoffer", {billingIndex}).Then(take), isDelivered};
    }
}

} // namespace quillhaven
