// What the store's gold and gems cost, and what they bring. The first purchase of each may have an offer of its own.
#pragma once

#include "shops/store_tables.h"

namespace quillhaven
{

struct GoodsEvent
{
    int sale = 0, bonus = 0; // percent
    bool isFirst = false;    // it ends with the first purchase
};
GoodsEvent EventOf(const s_CashStore&);

bool IsForCash(const s_CashStore&);                    // gold; gems have the store's own price
int GetSalePrice(const s_CashStore&);                  // in gems
int64_t GetAmount(const s_CashStore&);                 // for the player's level
int64_t GetBonusAmount(const s_CashStore&);            // that comes with it
void DBSend_BuyGoods(int good);                        // gold
void ReceiveGoods(const s_CashStore&, int64_t amount); // the server has given them

} // namespace quillhaven
