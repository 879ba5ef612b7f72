// Which account the device plays, and to which one the platforms belong.
#include "account/auth_manager.h"

#include "account/account_choice_popup.h"
#include "account/account_requests.h"
#include "core/state_manager.h"
#include "engine/services.h"
#include "quests/quest_manager.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

using enum e_SocialPlatformType;
using enum e_SocialConnectType;

void AuthManager::CheckFirstGamePlatform(const std::string& socialId)
{
    // An empty id leaves the stored one as it is; the sign-in ends below all the same.
    if (!socialId.empty())
    {
        const auto user = UserDataManager::Instance();
        user->qh_LUD.social_id = socialId;
        user->SaveLocalUserData(); // if it can't, this run can still be played
    }
    // With None, GamePlatformLogin accepts a new attempt again.
    SetCurSocialType(None);
    isGPLoginEnd = true;
    LoadGoogleAchieve();
}

void AuthManager::LoadGoogleAchieve()
{
    if (!IsGamePlatformLogin())
        return;
    services().achievements->load([](const std::vector<Achievement>& achievements) {
        const auto quests = QuestManager::Instance();
        for (const Achievement& one : achievements)
            quests->UpdateGoogleAchieveState(one.id, one.completed);
    });
}

void AuthManager::SuccessSocialConnect(const std::string& socialId)
{
    if (!ChangeAccountOfDevice(socialId))
        return FailedAccountConnectCallback();
    // curSocialType still names the platform that is signing in, so it must not be reset before
    // this. A guest is looked up by UUID; None has no id and ends the sign-in at once.
    const std::string id = IdOn(curSocialType);
    if (id.empty())
        return SuccessSocialConnectServerCallback(); // there is nothing to link
    if (curSocialType == Facebook)
        KeepFacebook();
    // curSocialType stays set after this; SuccessSocialConnectServerCallback is what resets it.
    DBSend_SocialAccountConnect(curSocialType, id, Connect);
}

void AuthManager::SuccessSocialConnectServerCallback()
{
    SetCurSocialType(None);
    isGPLoginEnd = true;
}

void AuthManager::CrashSocialConnect(const std::string& socialId)
{
    // If the platform's user has the very account that the device plays, there is no conflict and
    // the link goes on. Otherwise the server is asked about the other account first.
    if (socialId == UserDataManager::Instance()->qh_LUD.social_id)
        SuccessSocialConnect(socialId);
    else
        DBSend_CrashSocialAccount(socialId, 0);
}

void AuthManager::CrashSocialAccountCallback(const s_SocialAccountData& other, int kind)
{
    // Stops CoWaitFBInterworkingReward from claiming while it is open which account the player
    // keeps.
    FacebookInterworkState = false;
    // Kinds 0 and 1 both open the choice, and 1 is passed on as a flag. Any other, such as 2, just
    // ends the sign-in.
    if (kind != 0 && kind != 1)
        return SetCurSocialType(None);
    const auto choice = OpenScreen<UIPanelChoiceUserAccount>();
    choice->StartChoiceAccount(other, kind == 1);
    choice->CurBtnReturn = callOf(this, &AuthManager::SelectCurrentId);
    choice->NewBtnReturn = callOf(this, &AuthManager::SelectConnectId);
}

// The platform stays with the other account.
void AuthManager::SelectCurrentId(const std::string&)
{
    FailedAccountConnectCallback();
}

// Of the platforms, only the one that led to the other account belongs to it.
void AuthManager::SelectConnectId(const std::string& socialId)
{
    if (!ChangeAccountOfDevice(socialId))
        return FailedAccountConnectCallback();
    // This has to come before MoveToStartScene, which resets curSocialType and with it the
    // knowledge of which platform to keep. If that is Facebook, Google Play and Apple are signed
    // out when linked.
    SignOutOthers(curSocialType);
    if (curSocialType == Facebook && !fbUID.empty())
        KeepFacebook();
    LeaveAccount();
    MoveToStartScene();
}

void AuthManager::FailedAccountConnectCallback()
{
    // For a guest there is no platform to sign out of, so this only resets curSocialType.
    DropPlatform(curSocialType);
    isGPLoginEnd = true;
}

// At the start, the player is told and then signs in anew.
void AuthManager::FailedAccountConnectCallbackAlreadyLinked(e_SocialPlatformType platform)
{
    DropPlatform(platform);
    if (StateManager::Instance()->Get_Game_scene_num() == FIELD_GAME_SCENE)
        isGPLoginEnd = true;
}

void AuthManager::GamePlatformConnectGameServer()
{
    const bool isGamePlatform = curSocialType == GooglePlay || curSocialType == GameCenter;
    // Without an account, a UserGuid of 0, nothing can be linked and nothing is sent. The two
    // states below are reset even then.
    if (isGamePlatform && UserDataManager::Instance()->UserGuid() != 0)
        DBSend_SocialAccountConnect(curSocialType, PlatformID, Connect);
    isFirstConnectGP = false;
    SetCurSocialType(None);
}

bool AuthManager::IsLinked(e_SocialPlatformType platform) const
{
    switch (platform)
    {
    case GooglePlay:
        return IsGamePlatformLogin();
    case Facebook:
        return IsFacebookLogined();
    case Apple:
        return IsAppleLogined();
    default:
        return false; // a guest has only the device
    }
}

// An empty result means that there is nothing to send. None and Gmail give that every time, the
// other platforms as long as their id is unknown.
std::string AuthManager::IdOn(e_SocialPlatformType platform) const
{
    switch (platform)
    {
    case GooglePlay:
    case GameCenter:
        return PlatformID;
    case Facebook:
        return fbUID;
    case Apple:
        return AppleID;
    case Guest:
        return UUID;
    default:
        return {};
    }
}

} // namespace quillhaven
