/*
 * Signs the player in, silently at the start or on a platform they pick. InitCI gathers the
 * device's ids and starts the social network; Init then chooses a route from the stored
 * preferences. A route ends by sending the platform's id with CheckConnect, and a refused sign-in
 * goes to SignInFailed. InitCI has to run before Init, because GuestLogin sends the UUID that it
 * sets.
 */
#include "account/auth_manager.h"

#include "account/account_requests.h"
#include "account/login_type_popup.h"
#include "core/analytics.h"
#include "core/state_manager.h"
#include "engine/device.h"
#include "engine/preferences.h"
#include "engine/services.h"
#include "social/friends/social_manager.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

using enum e_SocialPlatformType;
using enum e_SocialConnectType;

std::string PlatformName(e_SocialPlatformType platform)
{
    static const auto names = valueNames<e_SocialPlatformType>();
    // None is -1 and would turn into a huge index, for which at() throws, so it is caught first.
    // Facebook is 0 and takes the first name.
    return platform == None ? "" : std::string(names.at(size_t(platform)));
}

void AuthManager::InitCI()
{
    constexpr auto nobody = "00000000-0000-0000-0000-000000000000";

    // The flag is raised and its old value tested in one step: the first call goes on, later ones
    // return here.
    if (std::exchange(isInitCI, true))
        return;
    UUID = device().id;
    ADID = device().advertisingId == nobody ? "" : device().advertisingId;
    if (!services().offerwall->connected())
        services().offerwall->connect();
    SocialNetwork& network = *services().socialNetwork;
    // A network that already runs gets no init callback from here, so the two steps of
    // FacebookInitCallback are taken directly.
    if (network.started())
    {
        network.tellActivated();
        GetFacebookUID();
    }
    else
        network.start(callOf(this, &AuthManager::FacebookInitCallback),
                      callOf(this, &AuthManager::FacebookOnHideEngine));
}

void AuthManager::Init()
{
    // A first start whose question was never answered begins anew.
    if (std::exchange(isInit, true) && isFirstSocialCallOK)
    {
        // RestartLoginPopup sets IsRemainAuth and leaves isGPLoginEnd false, which together open
        // the choice. After MoveToStartScene isGPLoginEnd is true, and the start goes on without
        // it.
        if (preferences().number("IsRemainAuth") == 1 && !isGPLoginEnd)
            OpenScreen<UIPanelPopupLoginType>()->StartPopupLoginType();
        return;
    }
    UserDataManager::Instance()->LoadLocalUserData(); // or a platform's account would take the place of the device's
    AppleID = preferences().text("useApple");
    // GetFacebookUID may have answered by now. Its id comes first, and the stored one only fills
    // the gap.
    if (fbUID.empty())
        fbUID = preferences().text("facebookUID");

    // Exactly one route is taken: the game platform before Facebook, Facebook before Apple, and
    // the guest when none of them applies. A stored Facebook id isn't enough, as Facebook must
    // also be signed in; otherwise Apple or the guest follows.
    if (preferences().number("useGamePlatform") == 1)
        SignIn(GooglePlay);
    else if (IsFacebookLogined() && !fbUID.empty())
    {
        SetCurSocialType(Facebook);
        DBSend_SocialAccountConnect(Facebook, fbUID, CheckConnect);
    }
    else if (AppleID.empty())
        GuestLogin();
    else
        DBSend_SocialAccountConnect(Apple, AppleID, CheckConnect);
    OfferwallInit();
}

void AuthManager::SignIn(e_SocialPlatformType platform)
{
    switch (platform)
    {
    case GooglePlay:
    case GameCenter:
        return GamePlatformLogin();
    case Facebook:
        return FacebookLogin();
    case Apple:
        return AppleLogin();
    // None and Gmail have no route of their own and sign in as a guest, too.
    default:
        return GuestLogin();
    }
}

void AuthManager::GuestLogin()
{
    SetCurSocialType(Guest);
    DBSend_SocialAccountConnect(Guest, UUID, CheckConnect);
}

void AuthManager::GamePlatformLogin()
{
    // curSocialType is set while a sign-in or a link is under way, so a second request doesn't
    // start another one.
    if (IsGamePlatformLogin() || curSocialType != None)
    {
        isGPLoginEnd = true;
        return UpdateUIPanelOptionButtonState();
    }
    isGPLoginEnd = false;
    SetCurSocialType(GooglePlay);
    services().signIn->signIn(PlatformName(GooglePlay), {}, callOf(this, &AuthManager::GamePlatformAnswered));
}

void AuthManager::GamePlatformAnswered(bool signedIn)
{
    // A refusal is stored as well: the next start then passes over this platform and tries
    // Facebook, Apple or the guest.
    preferences().set("useGamePlatform", signedIn);
    if (!signedIn)
        return SignInFailed();
    PlatformID = services().signIn->userId(PlatformName(GooglePlay));
    DBSend_SocialAccountConnect(GooglePlay, PlatformID, CheckConnect);
}

void AuthManager::FacebookLogin()
{
    if (IsFacebookLogined())
        return UpdateUIPanelOptionButtonState();
    SocialManager::Instance()->myFBFriends.clear();
    SetCurSocialType(Facebook);
    // The answer's own flag is dropped, because FacebookAnswered asks IsFacebookLogined instead.
    services().signIn->signIn(PlatformName(Facebook), {"public_profile", "email", "user_friends"},
                              [answered = callOf(this, &AuthManager::FacebookAnswered)](bool) { answered(); });
}

void AuthManager::FacebookAnswered()
{
    constexpr int facebookPicture = 0, rewardTaken = 2;

    const auto user = UserDataManager::Instance();
    if (IsFacebookLogined())
    {
        // The id has to be there before the thumbnail is asked for, since the picture is loaded
        // under fbUID.
        fbUID = services().signIn->userId(PlatformName(Facebook));
        DBSend_SocialAccountConnect(Facebook, fbUID, CheckConnect);
        user->ProfileIndex() = facebookPicture;
        FacebookGetUserThumbnail();
    }
    else
    {
        fbUID.clear();
        UseAvatarPicture();
        SignInFailed();
    }
    SetUserProfile();
    // Only state 2 means that the reward is taken; 0 or 1 starts the wait. After a failed sign-in
    // fbUID is empty, and the coroutine waits until a later one fills it.
    FacebookInterworkState = user->FBInterRewardState != rewardTaken;
    if (FacebookInterworkState)
        restart(Co_FacebookInterworkReward, CoWaitFBInterworkingReward());
}

void AuthManager::AppleLogin()
{
    SetCurSocialType(Apple);
    services().signIn->signIn(PlatformName(Apple), {}, callOf(this, &AuthManager::AppleAnswered));
}

void AuthManager::AppleAnswered(bool signedIn)
{
    AppleID = services().signIn->userId(PlatformName(Apple));
    preferences().set("useApple", AppleID);
    // Both are needed: without an id there is nothing to send to the server.
    if (signedIn && !AppleID.empty())
        DBSend_SocialAccountConnect(Apple, AppleID, CheckConnect);
    else
        SignInFailed();
}

// The way into the town must end in an account; a player who is there has one.
void AuthManager::SignInFailed()
{
    if (StateManager::Instance()->Get_Game_scene_num() == FIELD_GAME_SCENE)
        SetCurSocialType(None);
    else
        GuestLogin();
}

bool AuthManager::IsGamePlatformLogin() const
{
    return services().signIn->signedIn(PlatformName(GooglePlay));
}

bool AuthManager::IsFacebookLogined() const
{
    // Until the network has started, Facebook counts as signed out, whatever the sign-in service
    // would say.
    return services().socialNetwork->started() && services().signIn->signedIn(PlatformName(Facebook));
}

bool AuthManager::IsPlayServicesAvailable() const
{
    return services().signIn->offers(PlatformName(GooglePlay));
}

void AuthManager::SetCurSocialType(e_SocialPlatformType platform)
{
    curSocialType = platform;
    UpdateUIPanelOptionButtonState();
}

} // namespace quillhaven

// The header declares this instantiation extern, so it has to be made here once, or its users
// would not link.
template const engine::ClassInfo& engine::classOf<quillhaven::AuthManager>();
