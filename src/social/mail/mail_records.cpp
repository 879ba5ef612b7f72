#include "social/mail/mail_records.h"

#include "core/game_time_manager.h"
#include "engine/text.h"
#include "social/market/social_shop_manager.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

std::string s_PostDataInfo::Title() const
{
    return postKind == ePostKind::FRIEND_HELP_REWARD ? formatText(postTitle, postNickName) : postTitle;
}

bool s_PostDataInfo::HasEnded() const
{
    return !IsPermanent(postKind) && HasCome(postEndTimeData);
}

void SocialShopManager::CheckMainUIPostNew() const
{
    const bool hasNews = newPostCount + gNewPostCommunityNewCount + gNewPostNewsNewCount + gNewPostReplyNewCount > 0;
    if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
        hud->postNewTag->setActive(hasNews);
}

void SocialShopManager::CheckMainUIGuestBookNew() const
{
    if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
        hud->SetUserProfileNewMark(gNewPostGuestbookNewCount > 0);
}

void SocialShopManager::CheckMainUIProfileRedDot() const
{
    if (gNewPostGuestbookNewCount > 0)
        CheckMainUIGuestBookNew();
}

} // namespace quillhaven
