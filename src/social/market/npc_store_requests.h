// What the server is asked about the town's shop.
#pragma once

namespace quillhaven
{

inline void DBSend_GetNpcStore(bool /*netLock*/ = false)
{}

} // namespace quillhaven
