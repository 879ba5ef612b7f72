// What the player knows of the market, and the offers for trade in kind.
#pragma once

#include "core/session.h"
#include "engine/sequence.h"
#include "user/records/market.h"
#include "user/records/town_places.h"

namespace quillhaven
{

struct MarketMaps
{
    std::vector<s_UserMarketMapData> userMarketMapAllData;
    std::vector<s_UserMarketMapAlramData> userMarketMapAlramAllData;
    s_MarketMapMyShopTimeTaskData userMarketMapMyShopTimeTaskData;
    s_MarketMapMyEmployeeTimeTaskData userMarketMapMyEmployeeTimeTaskData;
    s_MapMarketInfo mapMarketInfo;
};

struct BlockTrades
{
    std::vector<sBlockTradeSlotData> gBlockTradeSlotDataList, gNextBlockTradeSlotDataList; // now, and then
    Running gBlockTradeTimeCoroutine;
};

} // namespace quillhaven
