#include "social/mail/mail_records.h"

#include "core/game_time_manager.h"
#include "engine/text.h"
#include "social/town_shop/social_shop_manager.h"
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
    const MailLists& mail = My<MailLists>();
    const auto hud = UserDataManager::Instance()->FindMainUILabel();
    if (hud && hud->postNewTag)
        hud->postNewTag->setActive(mail.newPostCount > 0 || mail.gNewPostCommunityNewCount > 0 ||
                                   mail.gNewPostNewsNewCount > 0 || mail.gNewPostReplyNewCount > 0);
}

} // namespace quillhaven
