#include "shops/buy_history.h"

#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "shops/catalogue.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

bool IsOfferedForAWhile(int type)
{
    return type == int(e_IAPProductType::PERIOD_PACKAGE) || type == int(e_IAPProductType::TYPE_PACKAGE);
}

// [[type, index, sub-index, count], …]
void DBCallBack_MyGoodsCnt(const Answer& answer)
{
    const auto user = UserDataManager::Instance();
    user->cashStoreFirstIndexAllData.clear();
    user->conditionalPeriodPackageAllData.clear();
    for (const Answer& row : answer["data"])
    {
        const s_ItemBuyHistory bought{int(row[0].AsInt()), int(row[1].AsInt()), int(row[2].AsInt()),
                                      int(row[3].AsInt())};
        if (IsOfferedForAWhile(bought.itemType))
            user->conditionalPeriodPackageAllData[{bought.itemIndex, bought.itemSubIndex}] = bought;
        else
            user->cashStoreFirstIndexAllData[bought.itemIndex] = bought;
    }
}

void DBCallBack_FirstBuyGoodsInfo(const Answer&)
{
    UserDataManager::Instance()->cashStoreFirstIndexAllData.clear();
}

} // namespace

const ServerModes buyHistoryModes{{"mygoodscnt", Script::Payment, DBCallBack_MyGoodsCnt},
                                  {"myfirstbuygoods", Script::Payment, DBCallBack_FirstBuyGoodsInfo}};

void DBSend_MyGoodsCnt()
{
    Send("mygoodscnt");
}

void DBSend_FirstBuyGoodsInfo()
{
    Send("myfirstbuygoods");
}

void CountPurchase(int type, int index, int subIndex)
{
    s_ItemBuyHistory& bought = UserDataManager::Instance()->cashStoreFirstIndexAllData[index];
    bought = {type, index, subIndex, bought.itemBuyCount + 1};
}

void CountPurchase(const s_ConditionalPeriodData& row)
{
    const auto type =
        row.period_type == row.byCondition ? e_IAPProductType::TYPE_PACKAGE : e_IAPProductType::PERIOD_PACKAGE;
    UserDataManager::Instance()->conditionalPeriodPackageAllData.try_emplace(
        {row.package_index, row.package_sub_index},
        s_ItemBuyHistory{int(type), row.package_index, row.package_sub_index, 1});
}

bool IsBoughtOut(const s_PackageData& package)
{
    return package.buy_count > 0 && UserDataManager::Instance()->TimesBought(package.index) >= package.buy_count;
}

} // namespace quillhaven
