// Signs the player in: as a guest, whom the device itself names, or on a platform that the device offers. The game
// server tells which account belongs to the platform's user. A device without an account plays that one; a device with
// one links the platform to it; and where both have one, the player chooses.
//
// Its sources go by subject: auth_manager.cpp signs in, auth_manager_linking.cpp brings platforms and accounts
// together, auth_manager_sign_out.cpp parts them again and restarts the game for another account, and
// auth_manager_facebook.cpp has what that platform offers besides.
#pragma once

#include "core/singletons.h"
#include "engine/time_values.h"

namespace quillhaven
{

enum class e_SocialPlatformType // as the server counts them
{
    None = -1,
    Facebook,
    GooglePlay,
    GameCenter,
    Guest,
    Gmail,
    Apple,
};

enum class e_SocialConnectType
{
    CheckConnect, // whose is it?
    Connect,      // it is this account's
    Disconnect,
};

// What the player has to know to choose between two accounts.
struct s_SocialAccountData
{
    int64_t userGuid = 0;
    int level = 0;
    std::string nickName;
    Instant lastAccess;
    int64_t exp = 0, gold = 0, cash = 0;
    std::string socialId; // by which the device would play it
};

class AuthManager : public HVSingleton<AuthManager>
{
public:
    // --- Signing in

    void InitCI(); // at the logo
    // At the start scene. It signs in silently; after a restart it lets the player choose, if they are to.
    void Init();
    void SignIn(e_SocialPlatformType);
    void GuestLogin();

    bool IsGamePlatformLogin() const;
    bool IsFacebookLogined() const;
    bool IsAppleLogined() const { return !AppleID.empty(); }
    bool IsPlayServicesAvailable() const;

    e_SocialPlatformType CurSocialType() const { return curSocialType; } // being signed in or linked
    void SetCurSocialType(e_SocialPlatformType);                         // also refreshes the account buttons

    // The start scene goes on once both hold.
    bool IsGPLoginEnd() const { return isGPLoginEnd; }
    bool isFirstSocialCallOK = false; // the server has answered once in this run

    std::string UUID; // the device's: a guest's key to the account
    std::string ADID; // by which advertisers know the device; empty where it has none
    std::string PlatformID;
    const std::string& FacebookUID() const { return fbUID; }

    // --- What the server has answered

    void CheckFirstGamePlatform(const std::string& socialId); // the device has no account yet
    void SuccessSocialConnect(const std::string& socialId);
    void SuccessSocialConnectServerCallback();
    void CrashSocialConnect(const std::string& socialId); // the platform's user has an account, too
    void CrashSocialAccountCallback(const s_SocialAccountData&, int kind);
    void SelectCurrentId(const std::string& socialId);
    void SelectConnectId(const std::string& socialId);
    void FailedAccountConnectCallback();
    void FailedAccountConnectCallbackAlreadyLinked(e_SocialPlatformType);
    void GuestSocialCallBackOK() { isGPLoginEnd = true; }

    bool isFirstConnectGP = false; // signed in, but the game server does not know yet
    void GamePlatformConnectGameServer();
    void LoadGoogleAchieve();

    void FailedLoginTokenCallback();

    // --- Signing out. Whoever drops their last platform is warned, and then chooses how to sign in anew.

    void SignOut(e_SocialPlatformType, bool disconnect);
    void GamePlatformLogout();
    void FacebookLogout(bool disconnect);
    void AppleLogout();
    int GetLinkedAccountCount() const;
    void SignOutAccountConflict(e_SocialPlatformType); // without asking
    void SignOutAccountDelete();                       // of every platform

    void WarningLogoutPopupStart(e_SocialPlatformType, bool twoButtons);
    void WarningLogoutPopupOK(const std::string& platform);

    // --- Restarts

    void RestartLoginPopup();
    void MoveToStartScene();
    static void ResetRestartData(); // what the town has gathered for one account

    // --- The account buttons of the open screens

    bool AchieveState = false; // the platform may have been signed out of behind the game's back
    void UpdateUIPanelOptionButtonState();
    void UpdateUIPanelOptionButtonState(int retryCount);

    // --- Facebook

    bool FacebookInterworkState = false; // the reward for linking it is still to be claimed
    void GetFacebookUID();
    void FacebookGetUserThumbnail();
    void FacebookInvite();
    void GetFacebookFriends(); // who play, too
    void FacebookInitCallback();
    void FacebookOnHideEngine(bool isGameShown);
    void SetUserProfile(); // tells the server which picture the player uses, once there is an account

    // --- Offers of partners, see services/offerwall.cpp

    void OfferwallInit();
    void StartPreLoadPlacement();
    void GetOfferwallCurrencyBalance(double delay = 0); // in seconds
    void SetPreLoadPlacement(std::string_view place);
    bool IsOfferwallPlacementContentReady(std::string_view place) const;
    void ShowPlacement(const std::string& place); // once its offers are there

private:
    void GamePlatformLogin();
    void GamePlatformAnswered(bool signedIn);
    void FacebookLogin();
    void FacebookAnswered();
    void AppleLogin();
    void AppleAnswered(bool signedIn);
    void SignInFailed();
    void KeepFacebook(); // linked: the next start finds it again
    void UseAvatarPicture();
    void LeaveFacebookPicture();

    bool IsLinked(e_SocialPlatformType) const;
    std::string IdOn(e_SocialPlatformType) const;
    void SignOutOthers(e_SocialPlatformType kept);
    void DropPlatform(e_SocialPlatformType);
    void LeaveAccount();
    void PrepareRestart(bool isSignInOver);
    void WaitFacebookLogout(bool restartGame);

    Sequence CoWaitFacebookLogout(bool restartGame);
    Sequence CoSetProfile();
    Sequence CoWaitFBInterworkingReward();
    Sequence CoDelayUpdateOptionButtonState(int count);

    void HandlePlacementContentDismiss(const std::string& place);
    void HandleEarnedCurrency(const std::string& currency, int amount);
    void HandleOnRewardRequest(const std::string& place);
    Sequence CoPreLoadPlacement();
    Sequence CoShowPlacement(std::string place);
    Sequence CoGetOfferwallCurrencyBalance(double delay);

    e_SocialPlatformType curSocialType = e_SocialPlatformType::None;
    std::string AppleID, fbUID;
    bool isInit = false, isInitCI = false;
    bool isGPLoginEnd = true;

    Running Co_WaitFacebookLogout, Co_SetProfile, Co_FacebookInterworkReward, Co_DealyUpdateUIOption;
    Running Co_PreLoadPlacement;
    std::map<std::string, Running> showing; // by place
};

std::string PlatformName(e_SocialPlatformType); // "GooglePlay"; empty for None

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::AuthManager>();
