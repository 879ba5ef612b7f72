#include "social/friends/friends_news.h"

#include "core/state_manager.h"
#include "social/friends/care_requests.h"
#include "social/friends/friend_care_manager.h"
#include "social/friends/social_gifts.h"
#include "social/mail/mail_requests.h"

namespace quillhaven
{

namespace
{

bool IsAtHome()
{
    return IsOwnTown() && StateManager::Instance()->game_Load_Stage == LOAD_DATA_END;
}

Sequence HearOfHelp()
{
    co_await DBSend_GetHomeCareList();
    if (IsAtHome())
        FriendCareManager::Instance()->StartFriendCareWork(false);
}

} // namespace

PendingAnswer HearOfFriends()
{
    if (!IsAtHome())
        return PendingAnswer::Here();
    SocialGiftManager::Instance()->StartSocialGiftWork(false);
    FriendCareManager::Instance()->start(HearOfHelp());
    return DBSend_GetPostBoxStat();
}

} // namespace quillhaven
