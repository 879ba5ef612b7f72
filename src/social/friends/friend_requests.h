// What the server is asked about friends.
#pragma once

#include <cstdint>

namespace quillhaven
{

inline void DBSend_GetFriendInfo(int64_t /*user*/, int /*visitUpdate*/, int /*callbackType*/)
{}
inline void DBSend_AddFriend(int64_t /*user*/, int /*tab*/)
{}
inline void DBSend_DelFriend(int64_t /*user*/)
{}
inline void DBSend_GetFriendsList()
{}

} // namespace quillhaven
