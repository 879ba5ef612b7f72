// The dragon's orders: one for each place of its board, from 1. They stand in FieldUnitManager's
// _fieldSellproductList_DB, whose rows the answers renew.
#pragma once

#include <string>

#include "net/pending_answer.h"

namespace quillhaven
{

// What follows a cancelled order.
struct s_DragonReorderInfo
{
    std::string reorderTime; // until then there is none
    int reorderAdValue = 0;  // above 0: a video brings it at once
};

enum BuyRefreshOrder // how the wait for an order has ended
{
    byItself,
    forCash, // taken with the answer
    forVideo,
};

// False when it still has to wait. Whoever brings the order, `npc_ani_key`, stands in the place's row by now.
Pending<bool> DBSend_GetNpcAddOrder(int slot, BuyRefreshOrder = byItself, int price = 0);

// The place's order is delivered, from the storehouse. The answer is the experience that happiness adds; by then the
// next order stands in the row.
Pending<int> DBSend_GetNpcRewardOrder(int slot);

Pending<s_DragonReorderInfo> DBSend_GetNpcDelOrder(int slot, int order);

} // namespace quillhaven
