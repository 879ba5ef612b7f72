// What the server is asked about shops and orders.
#pragma once

#include "net/server_scripts.h"

namespace quillhaven
{

void DBSend_GetNpcOrders(e_ServerPHPType, int shop, bool netLock = false);

inline void DBSend_GetNpcAddOrder(e_ServerPHPType, int /*slot*/)
{}
inline void DBSend_GetNpcShopRewardList(e_ServerPHPType, int /*unitIndex*/)
{}
inline void DBSend_MyGoodsCnt(e_ServerPHPType)
{}
inline void DBSend_PiggyBankData()
{}
inline void DBSend_SeasonShopHistory(bool /*load*/)
{}

} // namespace quillhaven
