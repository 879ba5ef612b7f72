// What the server is asked about the town's shop. What the player pays or gets has changed by then.
#pragma once

#include "net/pending_answer.h"

namespace quillhaven
{

void DBSend_GetNpcStore(bool netLock = false);

// Other goods, for a video or for cash, of which the answer corrects the amount.
void DBSend_GetNpcStoreRefresh(bool adState, int price = 0);
void DBSend_GetNpcStoreBuySlotItem(int slot);
PendingAnswer DBSend_GetNpcStoreExpandSlot();

void DBSend_GetNpcStoreHireDealer(int dealer);
PendingAnswer DBSend_GetNpcStoreFindDealerItem(int material);
PendingAnswer DBSend_GetNpcStoreBuyDealerItem(int offer); // its place in npcShopMtrlSearchInfoList
void DBSend_AdRewardDealer();

} // namespace quillhaven
