#include "shops/time_sale_requests.h"

#include "core/game_time_manager.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "net/status_check_requests.h"
#include "shops/buy_history.h"
#include "shops/catalogue.h"
#include "shops/package_offers.h"
#include "shops/package_tables.h"
#include "shops/store_package_popup.h"
#include "shops/ui_panel_time_sale.h"
#include "shops/ui_popup_package_buy.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// The sale is over. The server says when the package may come again.
void EndBoughtTimeSale(Instant again)
{
    PackageOffers& state = My<PackageOffers>();
    s_TimeSaleTimeCheck& sale = state.timeSaleTimeData;
    sale._isBuy = 1;
    sale._state = 0;
    sale.timesale_endTime = GameTimeManager::Instance()->g_ServerTime;
    sale.timesale_againTime = again;
    sale.timesale_realAgainTime = sale.timesale_endTime + Duration::ofSeconds(sale.timesale_refreshTime);
    std::erase_if(state.timeSalePackageList, [&](const auto& known) { return known._index == sale._index; });
    state.timeSalePackageList.push_back(sale);
    StartTimeSaleAgainCheck();
    DBSend_UIStatusCheck(StatusKind::TimeSale, false, 0, false); // some servers keep of a sale what they are told
}

// [gems paid, when it may come again, [[kind, value, amount], …]]
void DBCallBack_BuyTimeSalePackage(const Answer& answer)
{
    const Answer& data = answer["data"];
    if (data.empty())
        return;
    const s_PackageData& package = gAllPackageDataList.find(Number(answer["pong"][2]));
    UserDataManager::Instance()->SpendCash(data[0].AsInt());
    CountPurchase(int(e_IAPProductType::PACKAGE), package.index, package.sub_index);
    EndBoughtTimeSale(readInstant(data[1].AsText()));

    std::vector<s_RewardItemData> rewards;
    for (const Answer& reward : data[2])
        rewards.push_back({.reward_kind = e_RewardType(reward[0].AsInt()),
                           .reward_value = Number(reward[1]),
                           .reward_amount = Number(reward[2])});
    if (const auto popup = FindOpenScreen<StorePackagePopup>())
        popup->SystemCloseCall();
    if (const auto popup = FindOpenScreen<UIPanelTimeSale>())
        popup->SystemCloseCall();
    OpenScreen<UIPopupPackageBuy>()->StartPackageBuyReward(rewards, package.package_name, package.cash_amount_free);
}

// [[package, percent, start, end], …]
void DBCallBack_GetPackageDiscountRate(const Answer& answer)
{
    PackageOffers& state = My<PackageOffers>();
    const auto timeIn = [](const Answer& text) { return parseInstant(text.AsText()).value_or(Instant()); }; // "0": none
    for (const Answer& told : answer["data"])
        state.packageDiscounts[Number(told[0])] = {Number(told[1]), timeIn(told[2]), timeIn(told[3])};
}

} // namespace

const ServerModes timeSaleModes{
    {"buypkgtimesale", Script::TimeSale, DBCallBack_BuyTimeSalePackage},
    {"setlist", Script::SkinChange, DBCallBack_GetPackageDiscountRate, {.beginsWith = NoId}}};

void DBSend_BuyTimeSalePackage(int type, int package)
{
    if (!IsOwnTown())
        return;
    const s_PackageData& bought = gAllPackageDataList.find(package);
    const std::string language = LocalizationManager::Instance()->GetNowLanguageNameCode();
    Send("buypkgtimesale", {type, package, {language, bought.post_name, bought.post_desc}}, {.ping = {type, package}});
}

PendingAnswer DBSend_GetPackageDiscountRate(int packageType)
{
    return Send("setlist", {packageType});
}

} // namespace quillhaven
