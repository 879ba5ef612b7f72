// What the server is asked about the market and trade.
#pragma once

namespace quillhaven
{

void DBSend_GetMarketInfo(int map, bool netLock = false);

inline void DBSend_GetNpcStore(bool /*netLock*/ = false)
{}
inline void DBSend_GetUserMarketMap(bool /*netLock*/ = false)
{}
inline void DBSend_GetMarketAddSale(int /*slot*/, int /*material*/, int /*count*/, int /*price*/, int /*map*/)
{}
inline void DBSend_BlockTradeInfo()
{}
inline void DBSend_BlockTradeSlotRefresh(int /*slot*/, bool /*atOnce*/)
{}

} // namespace quillhaven
