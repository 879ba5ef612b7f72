#include "shops/buy_history.h"

#include "core/game_time_manager.h"
#include "core/new_day.h"
#include "core/town_news.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "shops/catalogue.h"
#include "shops/ui_cash_store.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

bool IsOfferedForAWhile(int type)
{
    return type == int(e_IAPProductType::PERIOD_PACKAGE) || type == int(e_IAPProductType::TYPE_PACKAGE);
}

std::tuple<int, int, int> KeyOf(const s_ConditionalPeriodData& row)
{
    const bool isByCondition = row.period_type == row.byCondition;
    const auto type = isByCondition ? e_IAPProductType::TYPE_PACKAGE : e_IAPProductType::PERIOD_PACKAGE;
    return {int(type), row.package_index, row.package_sub_index};
}

// [[type, index, sub-index, count], …], and what rests: [[billing index, until], …]
void DBCallBack_MyGoodsCnt(const Answer& answer)
{
    BuyHistory& purchases = My<BuyHistory>() = {};
    for (const Answer& row : answer["data"])
    {
        const s_ItemBuyHistory bought{Number(row[0]), Number(row[1]), Number(row[2]), Number(row[3])};
        if (IsOfferedForAWhile(bought.itemType))
            purchases.conditionalPeriodPackageAllData.insert(
                {{bought.itemType, bought.itemIndex, bought.itemSubIndex}, bought});
        else
            purchases.cashStoreFirstIndexAllData.insert({bought.itemIndex, bought});
    }
    for (const Answer& row : answer["resting"])
        purchases.resting[Number(row[0])] = readInstant(row[1].AsText());
    if (const auto store = FindOpenScreen<UICashStore>())
        store->Refresh();
}

void DBCallBack_FirstBuyGoodsInfo(const Answer&)
{
    My<BuyHistory>().cashStoreFirstIndexAllData.clear();
}

} // namespace

const ServerModes buyHistoryModes{{"mygoodscnt", Script::Payment, DBCallBack_MyGoodsCnt},
                                  {"myfirstbuygoods", Script::Payment, DBCallBack_FirstBuyGoodsInfo}};

const TownNews buyHistoryNews{{.mode = "mygoodscnt", .ask = DBSend_MyGoodsCnt}};
const NewDays newGoods{{[] { return Send("mygoodscnt", {}, {.netLock = false}); }}};

PendingAnswer DBSend_MyGoodsCnt()
{
    return Send("mygoodscnt");
}

void DBSend_FirstBuyGoodsInfo()
{
    Send("myfirstbuygoods");
}

void CountPurchase(int type, int index, int subIndex)
{
    s_ItemBuyHistory& bought = My<BuyHistory>().cashStoreFirstIndexAllData[index];
    bought = {type, index, subIndex, bought.itemBuyCount + 1};
}

void CountPurchase(const s_ConditionalPeriodData& row)
{
    const auto key = KeyOf(row);
    const auto [type, index, subIndex] = key;
    My<BuyHistory>().conditionalPeriodPackageAllData.try_emplace(key, s_ItemBuyHistory{type, index, subIndex, 1});
}

void RestUntilTomorrow(int billingIndex)
{
    My<BuyHistory>().resting[billingIndex] = MidnightBefore(GameTimeManager::Instance()->g_ServerTime) + 24h;
}

bool IsToBeHadNow(int billingIndex)
{
    const auto& resting = My<BuyHistory>().resting;
    const auto known = resting.find(billingIndex);
    const bool rests = known != resting.end() && known->second > GameTimeManager::Instance()->g_ServerTime;
    return !rests && IsToBeHad(billingIndex);
}

int UserDataManager::TimesBought(int index) const
{
    const auto& purchases = My<BuyHistory>().cashStoreFirstIndexAllData;
    const auto history = purchases.find(index);
    return history == purchases.end() ? 0 : history->second.itemBuyCount;
}

bool UserDataManager::CheckFirstBuyGoods(int index) const
{
    return My<BuyHistory>().cashStoreFirstIndexAllData.contains(index);
}

bool UserDataManager::CheckConditionalPeriodBuyGoods(int index, int subIndex) const
{
    return My<BuyHistory>().conditionalPeriodPackageAllData.contains(
        {int(e_IAPProductType::PERIOD_PACKAGE), index, subIndex});
}

bool IsBought(const s_ConditionalPeriodData& row)
{
    return My<BuyHistory>().conditionalPeriodPackageAllData.contains(KeyOf(row));
}

bool IsBoughtOut(const s_PackageData& package)
{
    return package.buy_count > 0 && UserDataManager::Instance()->TimesBought(package.index) >= package.buy_count;
}

} // namespace quillhaven
