#include "social/profiles/profile_requests.h"

#include "account/account_requests.h"
#include "engine/cipher.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "social/friends/profile_pictures.h"
#include "social/friends/social_manager.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

enum Told // comes back with the answer
{
    Removal,
    Photo,
    Intro,
};

// The photo is the player's picture as soon as the server has it.
void DBCallBack_SaveUserPhoto(const Answer& answer)
{
    const std::string file = answer["data"][0].AsText();
    if (answer["pong"][1].AsInt() != Photo || file.empty())
        return;
    const auto user = UserDataManager::Instance();
    user->IsProfilePhotoFirstTime = false;
    const auto hud = UiManager::Instance()->GetUiMainScript();
    SocialManager::Instance()->LoadProfileThumbnail(user->UserGuid(), file, hud ? hud->userTexture : nullptr);
    user->ProfileIndex() = ofOwnPhoto;
    DBSend_SetProfile(ofOwnPhoto);
}

} // namespace

const ServerModes profileModes{{"saveuserphoto", Script::User, DBCallBack_SaveUserPhoto}};

PendingAnswer DBSend_SaveUserPhoto(const Texture& photo)
{
    constexpr int quality = 75;
    return Send("saveuserphoto", {toBase64(photo.jpeg(quality)), Photo}, {.ping = {Photo}});
}

void DBSend_DeleteUserPhoto()
{
    Send("saveuserphoto", {"0", Photo, 1}, {.ping = {Removal}});
}

void DBSend_SaveUserIntro(std::string_view text)
{
    Send("saveuserphoto", {text, Intro}, {.ping = {Intro}});
}

} // namespace quillhaven
