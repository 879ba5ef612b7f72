// What the server is asked about the boards where goods are delivered.
#pragma once

namespace quillhaven
{

void DBSend_GetNpcOrders(int shop, bool netLock = false);

inline void DBSend_GetNpcAddOrder(int /*slot*/)
{}
inline void DBSend_GetNpcShopRewardList(int /*unitIndex*/)
{}

} // namespace quillhaven
