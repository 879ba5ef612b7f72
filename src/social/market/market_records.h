// The market as the server has told it: maps with shops of the player and of others, and the offers for trade in kind.
#pragma once

#include <string>
#include <vector>

#include "core/game.h"
#include "core/session.h"
#include "engine/sequence.h"
#include "engine/time_values.h"

namespace quillhaven
{

struct s_MarketMapMyShopData
{
    int index = 0;
    float refreshTime = 0; // seconds left
};

struct s_MarketMapMyEmployeeData
{
    int index = 0;
    float refreshTime = 0; // seconds left
    int mentIndex = 0;     // what the clerk says
};

struct s_MarketMapWareData
{
    int slotIndex = 0; // from 1
    int wareIndex = 0, wareCount = 0;
    int totalGold = 0;
    int wareType = 0; // 1 on sale, 2 sold
    std::string nickName;
    int64_t friendGameId = 0; // who bought it
};

struct s_UserMarketMapShopData
{
    int64_t userGameId = 0; // 100: the house's own shop
    std::string userSocialId;
    int shopIndex = 0, npcIndex = 0;
    std::string ment, photoUrl;
    std::vector<s_MarketMapMyShopData> shopDataList;
    std::vector<s_MarketMapMyEmployeeData> employeeDataList;
    std::vector<s_MarketMapWareData> wareDataList;
    int slotCount = 0;
    std::string name;
    int userLevel = 0;
};

// How often a video renews the shops.
struct s_MarketMapAdInfo
{
    int adActiveLevel = 0;
    int adCount = 0, adCountAll = 0, adCountStd = 0, adCountAllStd = 0;
    Instant adNextTime;
    Duration adNextTimeSpan;
};

struct s_UserMarketMapData
{
    int index = 0;
    float refreshTime = 0;                         // seconds left until there are other shops
    std::vector<s_UserMarketMapShopData> shopList; // the player's own is the first
    s_MarketMapAdInfo marketMapAdInfo;
};

struct s_UserMarketMapSellAlramData
{
    int mapIndex = 0;
    int wareIndex = 0, wareCount = 0;
    int totalGold = 0, bonusGold = 0;
    int wareType = 0;
    int64_t buyUserId = 0;
    std::string buyUserName, buyUserPhoto;
};

struct s_UserMarketMapAlramData
{
    int mapIndex = 0;
    float refreshTime = 0;
    std::vector<s_UserMarketMapSellAlramData> sellAlramData;
};

struct s_MarketMapMyShopTimeTaskData
{
    int shopIndex = 0;
    Instant completeTime;
};

struct s_MarketMapMyEmployeeTimeTaskData
{
    int npcIndex = 0;
    Instant completeTime;
    int mentIndex = 0;
};

// How the market building of the town looks.
struct s_MapMarketInfo
{
    int shopIndex = 0, npcIndex = 0;

    void Init() { *this = {}; }
};

struct MarketMaps
{
    std::vector<s_UserMarketMapData> userMarketMapAllData;
    std::vector<s_UserMarketMapAlramData> userMarketMapAlramAllData;
    s_MarketMapMyShopTimeTaskData userMarketMapMyShopTimeTaskData;
    s_MarketMapMyEmployeeTimeTaskData userMarketMapMyEmployeeTimeTaskData;
    s_MapMarketInfo mapMarketInfo;
};

struct sBlockTradeMtrlData
{
    int mtrlIdx = 0, mtrlCount = 0;
};

struct sBlockTradeSlotData
{
    int slotIdx = 0, slotDataIdx = 0;
    int needTradeGold = 0;
    std::vector<sBlockTradeMtrlData> acquireDataList, spendDataList;
    Instant remainTime; // until there is another offer
    bool isRefreshing = false;
};

struct BlockTrades
{
    std::vector<sBlockTradeSlotData> gBlockTradeSlotDataList, gNextBlockTradeSlotDataList; // now, and then
    Running gBlockTradeTimeCoroutine;
};

} // namespace quillhaven
