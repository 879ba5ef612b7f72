// What the server is asked about invited friends.
// The feature itself is still to come.
#pragma once

#include <string_view>

namespace quillhaven
{

inline void DBSend_FriendAddEventInfo()
{}
inline void DBSend_FriendAddCode(std::string_view /*code*/)
{}
inline void DBSend_FriendAddReward(int /*step*/)
{}

} // namespace quillhaven
