// What the server is asked about trade in kind.
#pragma once

namespace quillhaven
{

inline void DBSend_BlockTradeInfo()
{}
inline void DBSend_BlockTradeSlotRefresh(int /*slot*/, bool /*atOnce*/)
{}

} // namespace quillhaven
