// What the server is asked about friends and mail.
#pragma once

#include "net/server_scripts.h"
#include "social/friends/friend_care_manager.h"

namespace quillhaven
{

inline void DBSend_GetFriendCareInfo(e_ServerPHPType, int64_t /*user*/, int /*careType*/, bool /*netLock*/)
{
    FriendCareManager::Instance()->load_CareInfo = true;
}

inline void DBSend_GetHomeCareList(e_ServerPHPType)
{
    FriendCareManager::Instance()->load_CareInfo = true;
}

void DBSend_GetFriendCareCnt(e_ServerPHPType, int64_t user, int careCount, int adCount);

inline void DBSend_GetFriendInfo(e_ServerPHPType, int64_t /*user*/, int /*visitUpdate*/, int /*callbackType*/)
{}
inline void DBSend_GetFriendsList(e_ServerPHPType)
{}
inline void DBSend_FriendLikeCount()
{}
inline void DBSend_GetPostBoxStat(e_ServerPHPType)
{}
inline void DBSend_PostCommunityStat(e_ServerPHPType)
{}

} // namespace quillhaven
