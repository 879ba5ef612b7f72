#include "social/guest_book/guest_book.h"

#include <algorithm>

#include "social/friends/social_manager.h"
#include "social/town_shop/social_shop_manager.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

// Into that of the town where they are.
bool UserDataManager::IsBlock_FriendId(int64_t user) const
{
    return SocialManager::Instance()->hostData.blockedUsers.contains(user);
}

bool UserDataManager::DeleteBlockID(int64_t user)
{
    auto& blocked = My<GuestBookLists>().GuestBookBlockList;
    const auto found = std::ranges::find(blocked, user, &s_GuestBookBlockUserInfo::userGuid);
    if (found == blocked.end())
        return false;
    blocked.erase(found);
    return true;
}

void SocialShopManager::CheckMainUIGuestBookNew() const
{
    if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
        hud->SetUserProfileNewMark(My<GuestBookLists>().gNewPostGuestbookNewCount > 0);
}

void SocialShopManager::CheckMainUIProfileRedDot() const
{
    if (My<GuestBookLists>().gNewPostGuestbookNewCount > 0)
        CheckMainUIGuestBookNew();
}

} // namespace quillhaven
