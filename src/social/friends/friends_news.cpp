#include "social/friends/friends_news.h"

#include "core/state_manager.h"
#include "social/friends/friend_care_manager.h"
#include "social/friends/social_gifts.h"
#include "social/mail/mail_requests.h"

namespace quillhaven
{

PendingAnswer HearOfFriends()
{
    if (!IsOwnTown() || StateManager::Instance()->game_Load_Stage != LOAD_DATA_END)
        return PendingAnswer::Here();
    SocialGiftManager::Instance()->StartSocialGiftWork(false);
    FriendCareManager::Instance()->HearOfHelp();
    return DBSend_GetPostBoxStat();
}

} // namespace quillhaven
