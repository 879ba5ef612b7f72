// What the server is asked about shops and orders.
#pragma once

namespace quillhaven
{

void DBSend_GetNpcOrders(int shop, bool netLock = false);

inline void DBSend_GetNpcAddOrder(int /*slot*/)
{}
inline void DBSend_GetNpcShopRewardList(int /*unitIndex*/)
{}
inline void DBSend_MyGoodsCnt()
{}
inline void DBSend_PiggyBankData()
{}
inline void DBSend_SeasonShopHistory(bool /*load*/)
{}

} // namespace quillhaven
