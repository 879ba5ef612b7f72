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
void DBSend_NightActionStart(int64_t friendId); // the player goes to play there

// So many monsters were driven off there. The method of the object hears of the points for it.
inline void DBSend_FriendUnexpectCnt(int64_t /*friendId*/, int /*count*/, const Ref<Object>& /*target*/,
                                     std::string_view /*method*/)
{}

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
