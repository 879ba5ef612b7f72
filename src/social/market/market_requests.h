// What the server is asked about the market.
#pragma once

namespace quillhaven
{

void DBSend_GetMarketInfo(int map, bool netLock = false);

inline void DBSend_GetUserMarketMap(bool /*netLock*/ = false)
{}
inline void DBSend_GetMarketAddSale(int /*slot*/, int /*material*/, int /*count*/, int /*price*/, int /*map*/)
{}

} // namespace quillhaven
