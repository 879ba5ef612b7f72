// The market, where players sell to one another.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"
#include "engine/ordered_map.h"
#include "social/market/market_tables.h"
#include "user/records/market.h"

namespace quillhaven
{

class SocialMarketManager : public HVSingleton<SocialMarketManager>
{
public:
    int marketMapDataByMapArrayIndex = 0; // where the map that was looked up last stands in its list

    // The looks and the clerks that a map offers.
    std::vector<s_MarketMapShopData> marketMapShopList;
    std::vector<s_MarketMapEmployeeData> marketMapEmployeeList;
    void MarketMapShopListSet(int map);
    void MarketMapEmployeeListSet(int map);

    OrderedMap<int, int>
        marketBonusDataDic; // materials that are wanted there, and how many times their price they bring

    int lastOpenMapIndex = 0;
    int myShopChangeFlag = 0; // above 0: the map tells what has changed at the player's stall
    std::map<int, s_MarketMapWareData> marketMapWareMtrlAllData; // what the player sells, by the slot of their shop
    void UserMarketSaleAdd(const s_MarketMapWareData&) {}

    void MainAlramCheck(bool) {}
    void OpenMarketMap(int /*map*/, int /*mode*/) {}
};

} // namespace quillhaven
