#include "social/friends/profile_pictures.h"

#include "account/account_requests.h"
#include "account/auth_manager.h"
#include "core/game_res_manager.h"
#include "custom/hv_char_customize_manager.h"
#include "data/resource_paths.h"
#include "engine/resources.h"
#include "social/friends/social_manager.h"
#include "ui/localization_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

TexturePtr AccountPicture()
{
    const auto account = AuthManager::Instance();
    return account->IsFacebookLogined() ? SocialManager::Instance()->GetFBFriendThumbnail(account->FacebookUID())
                                        : nullptr;
}

s_ProfileIcon AccountIcon()
{
    return {.level = 1, .desc = Text(1041)};
}

TexturePtr OwnPicture(int index, int64_t user)
{
    if (index == ofSocialAccount)
        return AccountPicture();
    if (index == ofOwnPhoto)
        return SocialManager::Instance()->GetPhotoProfileThumbnail(user);
    const auto wardrobe = HVCharCustomizeManager::Instance();
    return index == wardrobe->userCharCustomData.customCharSex ? wardrobe->userTexture : nullptr;
}

// Without an account's picture, players are shown as they have dressed.
void KeepWithoutAccount()
{
    const int sex = HVCharCustomizeManager::Instance()->userCharCustomData.customCharSex;
    UserDataManager::Instance()->ProfileIndex() = sex;
    DBSend_SetProfile(sex);
}

TexturePtr FriendPicture(int index, int64_t user)
{
    const auto friends = SocialManager::Instance();
    const std::string account =
        AuthManager::Instance()->IsFacebookLogined() ? friends->GetFBPlatformIDByFriendUserID(user) : "";
    if (const TexturePtr picture = account.empty() ? nullptr : friends->GetFBFriendThumbnail(account))
        return picture;
    return index == ofOwnPhoto ? friends->GetPhotoProfileThumbnail(user) : nullptr;
}

// Neighbours have icons of their own, by their ids.
TexturePtr IconTexture(int64_t index)
{
    const std::string name = profileIconData.find(int(index)).icon_name;
    return name.empty() ? nullptr
                        : GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_CHAR, name);
}

// Others don't see how a player has dressed.
TexturePtr IconForOthers(int64_t index)
{
    constexpr int man = 1, woman = 2;
    return index == man || index == woman ? nullptr : IconTexture(index);
}

} // namespace

s_ProfileIcon GetProfileInfo(int index)
{
    if (index == ofOwnPhoto)
        return {.index = ofOwnPhoto, .level = 1};
    return index == ofSocialAccount && AccountPicture() ? AccountIcon() : profileIconData.find(index);
}

std::vector<s_ProfileIcon> GetProfileIconList()
{
    std::vector<s_ProfileIcon> icons = profileIconData.rows();
    std::erase_if(icons, [](const s_ProfileIcon& icon) { return icon.level == 0; }); // the neighbours' faces
    if (AccountPicture())
        icons.push_back(AccountIcon());
    return icons;
}

bool CheckNewProfileIcon(int userLevel)
{
    const auto& icons = profileIconData.rows();
    return std::ranges::find(icons, userLevel, &s_ProfileIcon::level) != icons.end();
}

TexturePtr GetProfileTexture(int64_t user, Ref<TextureView> photo, const std::string& photoName)
{
    const auto friends = SocialManager::Instance();
    if (const TexturePtr known = user > 0 ? friends->GetPhotoProfileThumbnail(user) : nullptr)
        return known;
    if (user > 0 && !photoName.empty())
        friends->LoadProfileThumbnail(user, photoName, photo);
    const bool isFriend = friends->IsMyFriendByFriendUserID(user);
    const TexturePtr icon = IconForOthers(isFriend ? friends->GetProfileIndexByFriendUserID(user) : user);
    return icon ? icon : findTexture(ResourcePaths::iconCharUrl + "social_profile_icon");
}

TexturePtr GetProfileTexture(int index, int64_t user)
{
    TexturePtr picture;
    const bool isOwn = user == UserDataManager::Instance()->UserGuid();
    if (isOwn)
    {
        picture = OwnPicture(index, user);
        if (!picture && index == ofSocialAccount)
            KeepWithoutAccount();
    }
    else if (SocialManager::Instance()->IsMyFriendByFriendUserID(user))
        picture = FriendPicture(index, user);
    if (!picture)
        picture = isOwn ? IconTexture(index) : IconForOthers(index);
    return picture ? picture : GetProfileTexture(user, {}, "");
}

TexturePtr FaceOf(int64_t user)
{
    const auto friends = SocialManager::Instance();
    if (const auto self = UserDataManager::Instance(); user == self->UserGuid())
        return GetProfileTexture(self->ProfileIndex(), user);
    return friends->IsMyFriendByFriendUserID(user)
               ? GetProfileTexture(friends->GetProfileIndexByFriendUserID(user), user)
               : GetProfileTexture(user, {}, "");
}

} // namespace quillhaven
