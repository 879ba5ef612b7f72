// What the server is asked about friends.
#pragma once

#include <cstdint>

namespace quillhaven
{

inline void DBSend_GetFriendInfo(int64_t /*user*/, int /*visitUpdate*/, int /*callbackType*/)
{}
inline void DBSend_GetFriendsList()
{}

} // namespace quillhaven
