// What Facebook tells of the player, and the reward for linking it.
#include "account/auth_manager.h"

#include "account/account_requests.h"
#include "core/analytics.h"
#include "custom/hv_char_customize_manager.h"
#include "engine/answer.h"
#include "engine/device.h"
#include "engine/preferences.h"
#include "engine/services.h"
#include "social/friends/social_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

void AuthManager::FacebookInitCallback()
{
    if (services().socialNetwork->started())
    {
        services().socialNetwork->tellActivated();
        GetFacebookUID();
    }
    // Sent whether or not the network could start.
    SendAllAnalyticsCustomEvent("CI");
}

void AuthManager::FacebookOnHideEngine(bool isGameShown)
{
    // Game time stands still at 0 while Facebook's window covers the game, and runs again at 1.
    Time::scale = isGameShown ? 1 : 0;
}

void AuthManager::GetFacebookUID()
{
    if (!IsFacebookLogined())
        return;
    services().socialNetwork->ask("/me?fields=id", [self = Ref(this)](const std::string& json) {
        // An empty answer empties fbUID and asks for no picture, as there would be no id to load
        // it under.
        self->fbUID = json.empty() ? "" : parseAnswer(json, "Facebook")["id"].AsText();
        if (!json.empty())
            self->FacebookGetUserThumbnail();
    });
}

void AuthManager::FacebookGetUserThumbnail()
{
    if (!IsFacebookLogined())
        return;
    services().socialNetwork->ask("/me?fields=picture.type(large)", [self = Ref(this)](const std::string& json) {
        if (json.empty())
            return;
        const Answer answer = parseAnswer(json, "Facebook");
        const Answer& picture = answer["picture"]["data"];
        // A silhouette is Facebook's placeholder for users without a picture, so the character
        // stands in for it. Only 0 loads the picture from Facebook.
        if (picture["is_silhouette"].AsInt() == 0)
            SocialManager::Instance()->LoadFBThumbnail(self->fbUID, picture["url"].AsText());
        else
            self->UseAvatarPicture();
        // UseAvatarPicture changes only the local index, so the server is told afterwards in both
        // cases.
        self->SetUserProfile();
    });
}

void AuthManager::GetFacebookFriends()
{
    if (!IsFacebookLogined())
        return;
    const auto told = [](const std::string& json) {
        if (json.empty())
            return;
        const auto social = SocialManager::Instance();
        const Answer answer = parseAnswer(json, "Facebook");
        // The old list goes only once a new one has arrived; after an empty answer the friends
        // stay as they were.
        social->myFBFriends.clear();
        for (const Answer& person : answer["data"])
        {
            const Answer& picture = person["picture"]["data"];
            const std::string id = person["id"].AsText();
            // The id is the key, so a person listed twice ends up as one entry, with the later
            // data.
            social->myFBFriends[id] = {.name = person["name"].AsText(),
                                       .first_name = person["first_name"].AsText(),
                                       .last_name = person["last_name"].AsText(),
                                       .id = id,
                                       .is_silhouette = picture["is_silhouette"].AsInt() != 0,
                                       .url = picture["url"].AsText()};
        }
        // This needs the whole list, so it comes after the loop.
        social->StartSetFriendInfoFromFBFriends();
    };
    services().socialNetwork->ask("/me/friends?fields=name,first_name,last_name,picture.type(large)", told);
}

// Whoever has no picture on Facebook is shown as their character.
void AuthManager::UseAvatarPicture()
{
    constexpr int facebookPicture = 0;

    // A reference, so the assignment below changes the user's data itself. Only index 0, the
    // Facebook picture, is replaced: with a customCharSex of 2, an index of 0 becomes 2, while a 3
    // stays 3.
    int& picture = UserDataManager::Instance()->ProfileIndex();
    if (picture == facebookPicture)
        picture = HVCharCustomizeManager::Instance()->userCharCustomData.customCharSex;
}

void AuthManager::LeaveFacebookPicture()
{
    UseAvatarPicture();
    SetUserProfile();
}

void AuthManager::KeepFacebook()
{
    HideFacebookShortcut();
    // Init reads this back when Facebook hasn't yet told the id in that run.
    preferences().set("facebookUID", fbUID);
}

void AuthManager::FacebookInvite()
{
    if (IsFacebookLogined())
        services().socialNetwork->invite(device().productName);
}

void AuthManager::SetUserProfile()
{
    // One Running holds the wait, so a further call puts a new coroutine in the place of the old
    // one instead of adding a second.
    restart(Co_SetProfile, CoSetProfile());
}

Sequence AuthManager::CoSetProfile()
{
    const auto user = UserDataManager::Instance();
    const auto known = [user] { return user->UserGuid() != 0; };
    // A UserGuid of 0 means that no account is known yet, and a profile could not be assigned to
    // anyone. The index is read after the wait, so a picture changed meanwhile is the one that is
    // sent.
    co_await until(known);
    DBSend_SetProfile(user->ProfileIndex());
}

Sequence AuthManager::CoWaitFBInterworkingReward()
{
    const auto known = [this] { return !fbUID.empty(); };
    co_await until(known);
    // Tests and lowers the flag in one step, so the reward is claimed once.
    // CrashSocialAccountCallback may have lowered it during the wait, and then nothing is claimed.
    if (!std::exchange(FacebookInterworkState, false))
        co_return;
    DBSend_FacebookInterwork(ClaimReward, fbUID);
    HideFacebookShortcut();
}

} // namespace quillhaven
