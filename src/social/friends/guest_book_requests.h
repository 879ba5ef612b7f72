// What the server is asked about guest books.
// The feature itself is still to come.
#pragma once

#include <cstdint>

namespace quillhaven
{

inline void DBSend_BlockList_GuestBook(int64_t /*unblocked*/)
{} // 0: only lists them

} // namespace quillhaven
