// What the server is asked about the help that friends give one another.
#pragma once

#include "social/friends/friend_care_manager.h"

namespace quillhaven
{

inline void DBSend_GetFriendCareInfo(int64_t /*user*/, int /*careType*/, bool /*netLock*/)
{
    FriendCareManager::Instance()->load_CareInfo = true;
}

inline void DBSend_GetHomeCareList()
{
    FriendCareManager::Instance()->load_CareInfo = true;
}

void DBSend_GetFriendCareCnt(int64_t user, int careCount, int adCount);
void DBSend_NightActionStart(int64_t friendId); // the player goes to play there

// So many monsters were driven off there. The method of the object hears of the points for it.
inline void DBSend_FriendUnexpectCnt(int64_t /*friendId*/, int /*count*/, const Ref<Object>& /*target*/,
                                     std::string_view /*method*/)
{}

inline void DBSend_FriendLikeCount()
{}

} // namespace quillhaven
