// What the server is asked about the market: who has a stall there, and what is bought and sold.
#pragma once

#include <string_view>

#include "net/pending_answer.h"

namespace quillhaven
{

struct s_MarketItemBuyValue;

enum MarketRenewal // how the player pays for other stalls
{
    NoMarketRenewal = -1, // they come by themselves
    MarketRenewalForCash = 1,
    MarketRenewalForVideo,
};

enum OpenMyShop // what the answer leads to
{
    OpenMarketOnly,
    OpenMarketAndMyShop,
    LoadMarketOnly,
};

PendingAnswer DBSend_GetMarketMapListData(int map, int openMyShop, MarketRenewal = NoMarketRenewal, int cash = 0);
PendingAnswer DBSend_GetUserMarketMap(bool netLock = false);               // what became of the player's own wares
PendingAnswer DBSend_GetMarketInfo(int map, bool netLock = false);         // how the market building looks
void DBSend_MarketMapBuyAlert(int64_t buyer, int line, int map, int gold); // thanks them
void DBSend_SocDelAlert(int map); // the player knows what has ended at their stall

// The player's own stall
PendingAnswer DBSend_GetMarketAddSale(int slot, int material, int count, int price, int map);
PendingAnswer DBSend_GetMarketDelSale(int slot, int material, int count, int map); // takes the ware back, for a fee
struct SoldAtStall
{
    int gold, bonus;
};
Pending<SoldAtStall> DBSend_GetMarketRewardSale(int slot, int map);
void DBSend_GetMarketBuySlot(int map);
void DBSend_GetMarketShopBuy(int look, int map);
void DBSend_GetMarketNpcBuy(int clerk, int map);
void DBSend_SetMarketMapNpcMent(int line, int map);
void DBSend_SetMarketMapMent(int map, std::string_view words);

PendingAnswer DBSend_GetMarketMtrlBuy(int64_t seller, int slot, int material, int map);
s_MarketItemBuyValue OutcomeIn(const Answer& data); // of that

} // namespace quillhaven
