// What the server is asked about the market and trade.
#pragma once

#include "net/server_scripts.h"

namespace quillhaven
{

void DBSend_GetMarketInfo(e_ServerPHPType, int map, bool netLock = false);

inline void DBSend_GetNpcStore(e_ServerPHPType, bool /*netLock*/ = false)
{}
inline void DBSend_GetUserMarketMap(e_ServerPHPType, bool /*netLock*/ = false)
{}
inline void DBSend_GetMarketAddSale(e_ServerPHPType, int /*slot*/, int /*material*/, int /*count*/, int /*price*/,
                                    int /*map*/)
{}
inline void DBSend_BlockTradeInfo()
{}
inline void DBSend_BlockTradeSlotRefresh(int /*slot*/, bool /*atOnce*/)
{}

} // namespace quillhaven
