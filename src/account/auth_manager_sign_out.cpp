// Leaving a platform, and the restarts of the game that lead to another account.
#include "account/auth_manager.h"

#include <algorithm>

#include "core/analytics.h"
#include "core/state_manager.h"
#include "custom/ui_panel_create_char.h"
#include "engine/preferences.h"
#include "engine/services.h"
#include "guild/chat/socket_io_manager.h"
#include "net/db_send_manager.h"
#include "services/options/ui_panel_option.h"
#include "social/friends/social_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/error_popup.h"
#include "ui/popups/popup_new.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

using enum e_SocialPlatformType;

namespace
{

// The platforms that are counted and signed out one by one. GameCenter is left out because it
// shares PlatformID and its preference with GooglePlay, and a guest has nothing to sign out of.
constexpr std::array linkable{GooglePlay, Facebook, Apple};

} // namespace

void AuthManager::SignOut(e_SocialPlatformType platform, bool disconnect)
{
    switch (platform)
    {
    case GooglePlay:
    case GameCenter:
        return GamePlatformLogout();
    case Facebook:
        return FacebookLogout(disconnect);
    case Apple:
        return AppleLogout();
    default:
        return;
    }
}

int AuthManager::GetLinkedAccountCount() const
{
    return int(std::count_if(linkable.begin(), linkable.end(), [this](auto platform) { return IsLinked(platform); }));
}

void AuthManager::GamePlatformLogout()
{
    // A count below 2 means that this is the last platform: the player is only warned here, and
    // WarningLogoutPopupOK does the signing out. With Google Play and Apple linked the count is 2,
    // and Google Play is dropped at once.
    if (IsGamePlatformLogin() && GetLinkedAccountCount() < 2)
        WarningLogoutPopupStart(GooglePlay, true);
    else if (IsGamePlatformLogin())
        DropPlatform(GooglePlay);
    UpdateUIPanelOptionButtonState();
}

void AuthManager::AppleLogout()
{
    if (GetLinkedAccountCount() < 2)
        WarningLogoutPopupStart(Apple, true);
    else
        DropPlatform(Apple);
}

void AuthManager::FacebookLogout(bool disconnect)
{
    if (!IsFacebookLogined())
        return;
    // Only a disconnect can bring the warning. Without it, Facebook is dropped unasked and the
    // profile picture stays.
    if (disconnect && GetLinkedAccountCount() < 2)
        return WarningLogoutPopupStart(Facebook, true);
    if (disconnect)
    {
        LeaveFacebookPicture();
        isGPLoginEnd = true;
    }
    DropPlatform(Facebook);
}

// Forgets the platform's id and what is stored with it, but leaves curSocialType alone. Callers
// reset that themselves, since for Facebook it has to wait.
void AuthManager::SignOutAccountConflict(e_SocialPlatformType platform)
{
    switch (platform)
    {
    case Facebook:
        SocialManager::Instance()->myFBFriends.clear();
        services().signIn->signOut(PlatformName(Facebook));
        fbUID.clear();
        return;
    case GooglePlay:
        services().signIn->signOut(PlatformName(GooglePlay));
        // Only Google Play has a session to end here; the stored state below is cleared for both.
        [[fallthrough]];
    case GameCenter:
        preferences().set("useGamePlatform", 0);
        PlatformID.clear();
        return;
    case Apple:
        // Apple counts as signed in as long as AppleID isn't empty, so emptying it is what signs
        // it out.
        AppleID.clear();
        preferences().set("useApple", "");
        return;
    default:
        return;
    }
}

void AuthManager::SignOutAccountDelete()
{
    // None equals no entry of linkable, so no platform is spared.
    SignOutOthers(None);
}

void AuthManager::SignOutOthers(e_SocialPlatformType kept)
{
    for (const auto platform : linkable)
        if (platform != kept && IsLinked(platform))
            SignOutAccountConflict(platform);
}

// It takes Facebook a while to sign out. Until then nobody can sign in anew.
void AuthManager::DropPlatform(e_SocialPlatformType platform)
{
    SignOutAccountConflict(platform);
    if (platform == Facebook)
        WaitFacebookLogout(false);
    else
        SetCurSocialType(None);
}

void AuthManager::WaitFacebookLogout(bool restartGame)
{
    restart(Co_WaitFacebookLogout, CoWaitFacebookLogout(restartGame));
}

Sequence AuthManager::CoWaitFacebookLogout(bool restartGame)
{
    const auto signedOut = [this] { return !IsFacebookLogined(); };
    co_await until(signedOut);
    // Only now may curSocialType be reset, since the platform is really signed out; the restart,
    // if wanted, follows after that.
    SetCurSocialType(None);
    if (restartGame)
        RestartLoginPopup();
}

void AuthManager::WarningLogoutPopupStart(e_SocialPlatformType platform, bool twoButtons)
{
    constexpr int ok = 89, cancel = 953, warning = 1418;

    const auto texts = LocalizationManager::Instance();
    const auto popup = OpenScreen<UIPanelHVPopupNewScript>();
    // The name goes with the popup because WarningLogoutPopupOK gets a string and compares it with
    // PlatformName.
    const std::string name = PlatformName(platform), okText = texts->GetJsonLabelTextByIndex(ok),
                      message = texts->GetJsonLabelTextByIndex(warning);
    if (twoButtons)
        popup->StartHVPopupNewScriptTwoBtn(okText, texts->GetJsonLabelTextByIndex(cancel), message, name);
    else
        popup->StartHVPopupNewScriptOneBtn(okText, message, name);
    popup->OkBtnRetutn = callOf(this, &AuthManager::WarningLogoutPopupOK);
    // With one button there is no way back, so cancelling has the same effect as confirming.
    if (!twoButtons)
        popup->CancelBtnRetutn = popup->OkBtnRetutn;
}

void AuthManager::WarningLogoutPopupOK(const std::string& platform)
{
    if (platform == PlatformName(Facebook))
    {
        LeaveFacebookPicture();
        SignOutAccountConflict(Facebook);
        // Facebook is named as the current platform during the wait, which keeps GamePlatformLogin
        // from starting a sign-in. The coroutine restarts the game afterwards, hence the return
        // before the restart below.
        SetCurSocialType(Facebook);
        return WaitFacebookLogout(true);
    }
    // These two need no waiting, so the restart follows directly.
    for (const auto one : {GooglePlay, Apple})
        if (platform == PlatformName(one))
            SignOutAccountConflict(one);
    RestartLoginPopup();
}

// --- Restarts

void AuthManager::LeaveAccount()
{
    // Shared by both ways out of an account, the sign-out and the choice of the other account. It
    // must run before the scene changes.
    SocketIOManager::Instance()->ChatClose();
    ResetAllTrackEnventKey();
    preferences().set("ProfileNewMark", 0);
    StateManager::Instance()->SetLogin_State(LI_LOGIN_START);
}

// The account stays on the device: the next sign-in decides whether the device goes on with it.
void AuthManager::RestartLoginPopup()
{
    // Emptied in memory only: nothing is saved here.
    UserDataManager::Instance()->qh_LUD.social_id.clear();
    // Init finds this after the restart and, as isGPLoginEnd is false, opens the choice of
    // platforms.
    preferences().set("IsRemainAuth", 1);
    LeaveAccount();
    PrepareRestart(false);
    DBSendManager::Instance()->MoveInitIntroScene();
}

void AuthManager::PrepareRestart(bool isSignInOver)
{
    SetCurSocialType(None);
    // True lets the start scene go on with the account already chosen; false holds it until a new
    // sign-in is over.
    isGPLoginEnd = isSignInOver;
    ResetRestartData();
}

void AuthManager::MoveToStartScene()
{
    // Unlike RestartLoginPopup, this asks for no new sign-in. SelectConnectId comes here after the
    // device has changed its account.
    PrepareRestart(true);
    DBSendManager::Instance()->MoveInitStartScene();
}

// --- Buttons

void AuthManager::UpdateUIPanelOptionButtonState()
{
    // SetCurSocialType also calls this during the sign-in at the start, when the data isn't loaded
    // and there is nothing to refresh.
    if (StateManager::Instance()->game_Load_Stage != LOAD_DATA_END)
        return;
    if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
        hud->CheckOptionNewTag();
    // These screens are refreshed only if they are open; a closed one is skipped.
    if (const auto options = FindOpenScreen<UIPanelOption>())
        options->UpdateButtonState();
    if (const auto character = FindOpenScreen<UIPanelCreateChar>())
        character->UpdateAccountBtnState();
}

void AuthManager::UpdateUIPanelOptionButtonState(int retryCount)
{
    restart(Co_DealyUpdateUIOption, CoDelayUpdateOptionButtonState(retryCount));
}

Sequence AuthManager::CoDelayUpdateOptionButtonState(int count)
{
    for (; count > 0; --count)
    {
        // Each round waits first, so a count of 10 refreshes the buttons over about a second, and
        // 0 does nothing.
        co_await seconds(0.1);
        UpdateUIPanelOptionButtonState();
        // The warning is due only if AchieveState is raised and no platform is linked any more.
        // Otherwise the next round looks again, as the platform's state may change in between.
        if (!AchieveState || GetLinkedAccountCount() > 0)
            continue;
        // Lowered before the popup opens, so that a later run doesn't warn a second time.
        AchieveState = false;
        preferences().set("AchieveRestartLoginState", 1);
        // Saved at once, so that the mark is kept even if the game is closed while the popup is
        // open.
        preferences().save();
        WarningLogoutPopupStart(GooglePlay, false);
        co_return;
    }
}

void AuthManager::FailedLoginTokenCallback()
{
    const auto texts = LocalizationManager::Instance();
    // Confirming closes the game; there is no second attempt from here.
    ShowErrorPopup(texts->GetNowLanguageMessage_Confirm(), texts->GetNowLanguageMessage_LoginAuthFailed(),
                   [] { DBSendManager::Instance()->CloseApp(); });
}

} // namespace quillhaven
