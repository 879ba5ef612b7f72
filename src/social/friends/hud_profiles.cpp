#include "social/friends/hud_profiles.h"

#include "social/friends/profile_pictures.h"
#include "social/friends/social_manager.h"
#include "ui/texture_tools.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

void SetUIMainUserProfile(int profileIndex)
{
    UiManager::Instance()->GetUiMainScript()->userTexture->texture =
        GetProfileTexture(profileIndex, UserDataManager::Instance()->UserGuid());
}

void SetUIMainFriendProfile(int profileIndex)
{
    const auto picture = GetProfileTexture(profileIndex, SocialManager::Instance()->hostData.friendUserId);
    UiManager::Instance()->GetUiMainScript()->friendTexture->texture =
        picture ? CreateCircularTexture(*picture) : nullptr;
}

} // namespace quillhaven
