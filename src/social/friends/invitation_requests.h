// What the server is asked about invited friends.
#pragma once

namespace quillhaven
{

inline void DBSend_FriendAddEventInfo()
{}

} // namespace quillhaven
