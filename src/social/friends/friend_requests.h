// What the server is asked about friends and mail.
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

inline void DBSend_GetFriendInfo(int64_t /*user*/, int /*visitUpdate*/, int /*callbackType*/)
{}
inline void DBSend_GetFriendsList()
{}
inline void DBSend_FriendLikeCount()
{}
inline void DBSend_GetPostBoxStat()
{}
inline void DBSend_PostCommunityStat()
{}

} // namespace quillhaven
