#include "social/mail/player_photo.h"

#include "engine/ui/sprite.h"
#include "heroes/hero_tables.h"
#include "social/friends/profile_pictures.h"
#include "social/friends/social_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// Friends and the player have chosen how they are seen.
TexturePtr FaceOf(int64_t user, const std::string& photo)
{
    const auto friends = SocialManager::Instance();
    if (user == UserDataManager::Instance()->UserGuid())
        return GetProfileTexture(UserDataManager::Instance()->ProfileIndex(), user);
    if (friends->IsMyFriendByFriendUserID(user))
        return GetProfileTexture(friends->GetProfileIndexByFriendUserID(user), user);
    return GetProfileTexture(user, {}, photo);
}

} // namespace

const LayoutClasses playerPhotoClass{classOf<PlayerPhoto>};

void PlayerPhoto::ShowPlayer(int64_t user, const std::string& photo)
{
    object().get<TextureView>()->texture = FaceOf(user, photo);
    const bool isAwaited = photo.size() > 1 && // "0": none
                           !SocialManager::Instance()->GetPhotoProfileThumbnail(user);
    waiting.stop();
    if (isAwaited)
        waiting = start(WaitForPhoto(user));
}

void PlayerPhoto::ShowHero(int hero)
{
    ShowIcon(e_ResourceType::ICON_CHAR, charAllDataTable.find(hero).thumb);
}

void PlayerPhoto::ShowFilm()
{
    ShowIcon(e_ResourceType::ICON_ITEM, "image_icon");
}

void PlayerPhoto::ShowIcon(e_ResourceType kind, const std::string& name)
{
    waiting.stop();
    object().get<TextureView>()->texture = GameResManager::Instance()->LoadTextureResAssetBundle(kind, name);
}

void PlayerPhoto::ShowSender(const s_PostDataInfo& letter)
{
    if (letter.postHeroNum != 0)
        ShowHero(letter.postHeroNum);
    else
        ShowPlayer(letter.postSendUserGuid, letter.fPhoto);
}

Sequence PlayerPhoto::WaitForPhoto(int64_t user)
{
    constexpr int tries = 5;
    for (int i = 0; i < tries && !SocialManager::Instance()->GetPhotoProfileThumbnail(user); ++i)
        co_await seconds(0.3);
    object().get<TextureView>()->texture = FaceOf(user, "");
}

} // namespace quillhaven
