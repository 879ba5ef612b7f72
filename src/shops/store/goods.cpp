#include "shops/store/goods.h"

#include <algorithm>
#include <cmath>

#include "core/analytics.h"
#include "engine/json.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "shops/buy_history.h"
#include "shops/catalogue.h"
#include "shops/ui_cash_store.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

GoodsEvent EventOf(const s_CashStore& good)
{
    enum Kind // they add up
    {
        Cheaper = 1,
        More = 2,
    };
    const bool isFirst = good.event_kind_first != 0 && !UserDataManager::Instance()->CheckFirstBuyGoods(good.index);
    const int kind = isFirst ? good.event_kind_first : good.event_kind;
    const int sale = isFirst ? good.event_sale_amount_first : good.event_sale_amount;
    const int bonus = isFirst ? good.event_bonus_amount_first : good.event_bonus_amount;
    return {.sale = kind & Cheaper ? sale : 0, .bonus = kind & More ? bonus : 0, .isFirst = isFirst};
}

bool IsForCash(const s_CashStore& good)
{
    return e_IAPProductType(good.type) == e_IAPProductType::GOLD;
}

int GetSalePrice(const s_CashStore& good)
{
    return int(std::nearbyint(good.cost_and_value * (100 - EventOf(good).sale) / 100));
}

int64_t GetAmount(const s_CashStore& good)
{
    return IsForCash(good) ? GetCashStoreGoldData(good.index) : good.amount;
}

int64_t GetBonusAmount(const s_CashStore& good)
{
    return (GetAmount(good) * EventOf(good).bonus + 99) / 100;
}

void ReceiveGoods(const s_CashStore& good, int64_t amount)
{
    const auto user = UserDataManager::Instance();
    CountPurchase(good.type, good.index);
    IsForCash(good) ? user->AddGold(amount, false) : user->AddCash(amount, false);
    if (const auto store = FindOpenScreen<UICashStore>())
        store->CashStoreBuyCallBack(good, amount);
    else
        user->UiUpdate(false);
}

void DBSend_BuyGoods(int good)
{
    Send("buygoods", {good});
}

namespace
{

// [good, what it brought, how much, what it cost, how much]
void DBCallBack_BuyGoods(const Answer& answer)
{
    const Answer& data = answer["data"];
    const int index = Number(data[0]);
    const auto kind = e_RewardType(data[1].AsInt());
    const int64_t amount = data[2].AsInt(), price = data[4].AsInt();
    const auto good = std::ranges::find(cashStoreDataList.rows(), index, &s_CashStore::index);
    if (good == cashStoreDataList.end())
        return;
    OrderedJson values = UserValues();
    values["Cash_Product_Type"] = int(kind);
    values["Cash_Product_Index"] = index;
    SendAllAnalyticsCustomEvent("CASH_BUY", values);
    SendAnalyticsCustomEventGetCurrency(kind, "인앱 구매", index, 0, amount);
    UserDataManager::Instance()->SpendCash(price);
    ReceiveGoods(*good, amount);
}

} // namespace

const ServerModes goodsModes{{"buygoods", Script::Payment, DBCallBack_BuyGoods}};

} // namespace quillhaven
