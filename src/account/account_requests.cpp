#include "account/account_requests.h"

#include "account/user_info_requests.h"
#include "core/analytics.h"
#include "core/app_services.h"
#include "core/local_push.h"
#include "core/state_manager.h"
#include "core/town_news.h"
#include "data/reward_item.h"
#include "engine/json.h"
#include "engine/preferences.h"
#include "net/app_client_manager.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "rewards/ui_panel_dg_reward_script_v2.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/popup_new.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

using enum e_SocialPlatformType;
using enum e_SocialConnectType;

namespace
{

Ref<UIPanelHVPopupNewScript> Tell(int message)
{
    constexpr int ok = 89;

    const auto texts = LocalizationManager::Instance();
    const auto popup = OpenScreen<UIPanelHVPopupNewScript>();
    popup->StartHVPopupNewScriptOneBtn(texts->GetJsonLabelTextByIndex(ok), texts->GetJsonLabelTextByIndex(message));
    return popup;
}

} // namespace

const ServerModes signInModes{
    {"newsid", Script::User, DBCallBack_Get_Newsid, {.beforeSession = true}},
    {"addaccount1", Script::User, DBCallBack_Get_Account_HV, {.judgesItself = true, .beforeSession = true}},
    {"delaccount", Script::User, DBCallBack_DeleteAccount, {.judgesItself = true}},
    {"social", Script::User, DBCallBack_SocialAccountConnect, {.judgesItself = true, .beforeSession = true}},
    {"socialuserinfo", Script::User, DBCallBack_CrashSocialAccount, {.beginsWith = NoId}},
    {"fbinter", Script::User, DBCallBack_FacebookInterwork},
    {"setphoto", Script::User},
    {"updateterms", Script::User},
    {"freezeaccount", Script::User},
    {"validateqltoken", Script::User, nullptr, {.beginsWith = NoId}},
    {"sendpush", Script::User, nullptr, {.beginsWith = NoId}},
    {"accountlinkinout", Script::User},
    {"pushstate", Script::User},
    {"checklogintoken", Script::User, DBCallBack_CheckPindleLoginToken},
};

// --- The account of this device

bool ChangeAccountOfDevice(const std::string& socialId)
{
    const auto user = UserDataManager::Instance();
    std::string former = std::exchange(user->qh_LUD.social_id, socialId);
    if (user->SaveLocalUserData())
        return true;
    user->qh_LUD.social_id = std::move(former);
    return false;
}

void DBSend_Get_Newsid()
{
    Send("newsid", PostDataMaker::None());
}

void DBCallBack_Get_Newsid(const Answer& answer)
{
    const std::string socialId = answer["data"][0].AsText();
    const auto state = StateManager::Instance();
    if (!socialId.empty() && ChangeAccountOfDevice(socialId))
    {
        DBSend_Get_UserInfo();
        return state->SetLogin_State(LI_USERINFO_WAIT);
    }
    state->SetLogin_Alert_Type(socialId.empty() ? POPUP_ALERT_OFFLINE_SERVER : POPUP_ALERT_CAN_NOT_SAVE_NEWID);
    state->SetLogin_State_Next(LI_LOGIN_START);
    state->SetLogin_State(LI_POPUP_ALERT);
}

void DBSend_Get_Account_HV()
{
    constexpr auto firstAccount = "Add_Sever_create_character";

    if (preferences().number(firstAccount) == 0)
    {
        preferences().set(firstAccount, 1);
        SendAllAnalyticsCustomEvent(firstAccount);
    }
    const auto user = UserDataManager::Instance();
    const std::vector<int> terms{user->GameTerms(), user->PersnalTerms(), user->PushTerms(), user->NightPushTerms()};
    Send("addaccount1", {user->qh_LUD.social_id, LocalizationManager::Instance()->GetNowCountryCode(),
                         AppClientManager::Instance()->Market_Type(), "0", terms, AuthManager::Instance()->UUID});
}

// Whether there is an account now, the next answer tells.
void DBCallBack_Get_Account_HV(const Answer&)
{
    StateManager::Instance()->SetLogin_State(LI_USERINFO_WAIT);
    DBSend_Get_UserInfo();
}

void DBSend_DeleteAccount()
{
    const auto user = UserDataManager::Instance();
    Send("delaccount", {user->qh_LUD.social_id, user->GetData()});
}

void DBCallBack_DeleteAccount(const Answer& answer)
{
    constexpr int refused = 1502, deleted = 1496;

    if (answer["retcd"].AsInt() != 0)
    {
        Tell(refused);
        return;
    }
    DBSendManager::Instance()->isFBSate = true; // or it would be told that somebody else has signed in
    LocalNotificationController::AllClearLocalNotification();
    UserDataManager::Instance()->DeleteLocalUserData();
    AuthManager::Instance()->SignOutAccountDelete();
    const auto farewell = Tell(deleted);
    farewell->OkBtnRetutn = farewell->CancelBtnRetutn = [](const std::string&) { CloseApp(true); };
}

// --- Platforms

void DBSend_SocialAccountConnect(e_SocialPlatformType platform, const std::string& id, e_SocialConnectType type)
{
    const auto user = UserDataManager::Instance();
    const std::string player = type == Connect ? std::to_string(user->UserGuid()) : "";
    constexpr int restart = 0; // no: the game goes on where it is
    // This may come before the session, so no server asks for its key. Ours links nobody's account without it.
    Send("social", {player, platform, id, type}, {.ping = {platform, restart, user->Session_Key()}});
}

namespace
{

void TakeOwner(e_SocialPlatformType platform, const std::string& owner)
{
    const auto platforms = AuthManager::Instance();
    const std::string ours = UserDataManager::Instance()->qh_LUD.social_id;
    if (ours.empty())
        platforms->CheckFirstGamePlatform(owner);
    else if (owner.empty())
        platforms->SuccessSocialConnect(ours);
    else
        platforms->CrashSocialConnect(owner);
    if (platform == Guest)
        platforms->GuestSocialCallBackOK();
}

// At the start there is no way on but to sign in anew, whichever way the popup is closed.
void RefuseLink(e_SocialPlatformType platform)
{
    constexpr int linkedElsewhere = 1748;

    const auto platforms = AuthManager::Instance();
    platforms->FailedAccountConnectCallbackAlreadyLinked(platform);
    const auto popup = Tell(linkedElsewhere);
    if (StateManager::Instance()->Get_Game_scene_num() == START_SCENE)
        popup->OkBtnRetutn = popup->CancelBtnRetutn = callOf(platforms, &AuthManager::RestartLoginPopup);
}

} // namespace

void DBCallBack_SocialAccountConnect(const Answer& answer)
{
    const auto platforms = AuthManager::Instance();
    platforms->isFirstSocialCallOK = true;
    const Answer& data = answer["data"];
    if (answer["retcd"].AsInt() != 0 || data.empty())
        return platforms->FailedAccountConnectCallback();

    const auto platform = e_SocialPlatformType(answer["pong"][1].AsInt());
    const auto type = e_SocialConnectType(data[0].AsInt());
    const bool isLinkedElsewhere = data[3].AsInt() != 0;
    if (type == CheckConnect)
        TakeOwner(platform, data[1].AsText());
    else if (type == Connect && isLinkedElsewhere)
        RefuseLink(platform);
    else if (type == Connect)
        platforms->SuccessSocialConnectServerCallback();
}

void DBSend_CrashSocialAccount(const std::string& socialId, int kind)
{
    Send("socialuserinfo", {socialId}, {.ping = {kind, socialId}});
}

void DBCallBack_CrashSocialAccount(const Answer& answer)
{
    const Answer& data = answer["data"];
    if (data.empty())
        return;
    const s_SocialAccountData other{.userGuid = data[0].AsInt(),
                                    .level = Number(data[1]),
                                    .nickName = data[2].AsText(),
                                    .lastAccess = readInstant(data[3].AsText()),
                                    .exp = data[4].AsInt(),
                                    .gold = data[5].AsInt(),
                                    .cash = data[6].AsInt(),
                                    .socialId = answer["pong"][2].AsText()};
    AuthManager::Instance()->CrashSocialAccountCallback(other, Number(answer["pong"][1]));
}

// --- The reward for linking Facebook

namespace
{

PendingAnswer AskForLinkOffer()
{
    return DBSend_FacebookInterwork(AskForOffer, AuthManager::Instance()->FacebookUID());
}

} // namespace

const TownNews linkNews{{.mode = "fbinter", .ask = AskForLinkOffer}};

PendingAnswer DBSend_FacebookInterwork(FacebookInterwork type, const std::string& facebookId)
{
    return Send("fbinter", {type, facebookId}, {.ping = {type}});
}

void HideFacebookShortcut()
{
    if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
        hud->SetShotcutFBInterBtnState(false);
}

namespace
{

enum RewardState
{
    NoReward,
    Offered,
    Granted,
};

void GiveLinkReward(int amount)
{
    const auto state = StateManager::Instance();
    if (amount == 0 || state->curRunFieldState != RUN_MY_FIELD || state->game_Load_Stage != LOAD_DATA_END)
        return;
    SendAllAnalyticsCustomEvent("Account_Connect_FACEBOOK", UserValues());
    const auto user = UserDataManager::Instance();
    user->FBInterRewardState = Granted;
    user->ShowFBInterState = false;
    user->AddCash(amount, false);
    OpenScreen<UIPanelDGRewardScriptV2>()->StartFBInterReward(
        {.reward_kind = e_RewardType::Cash, .reward_amount = amount});
}

} // namespace

void DBCallBack_FacebookInterwork(const Answer& answer)
{
    const Answer& data = answer["data"];
    const auto user = UserDataManager::Instance();
    if (!data.empty()) // else the offer stays as it was
    {
        user->FBInterRewardState = Number(data[0]);
        user->ShowFBInterState = user->FBInterRewardState == Offered;
        user->DoNotShowFBInterState = data[1].AsInt() == 1;
        user->FBInterRewardAmount = Number(data[2]);
    }

    switch (answer["pong"][1].AsInt())
    {
    case RefuseOffer:
        user->DoNotShowFBInterState = true;
        return HideFacebookShortcut();
    case ClaimReward:
        if (user->FBInterRewardState != Granted)
            DBSend_FacebookInterwork(GrantReward);
        AuthManager::Instance()->FacebookInterworkState = false;
        return HideFacebookShortcut();
    case GrantReward:
        return GiveLinkReward(user->FBInterRewardAmount);
    case OpenOffer:
        return HideFacebookShortcut();
    default:
        return;
    }
}

// --- What the server notes of the player

void DBSend_SetProfile(int picture)
{
    if (UserDataManager::Instance()->UserGuid() != 0)
        Send("setphoto", {picture});
}

void DBSend_UpdateTerms()
{
    const auto user = UserDataManager::Instance();
    Send("updateterms", {int(user->PushTerms()), int(user->NightPushTerms())});
}

// --- For the publisher's own platform

void DBSend_SocialAccountFreeze()
{
    Send("freezeaccount");
}

void DBSend_GetValidateQLToken(std::string_view service, std::string_view serialNumber, std::string_view token)
{
    Send("validateqltoken", {service, serialNumber, token});
}

void DBSend_OrvaneSendPush(std::string_view service, std::string_view messageType, std::string_view serialNumber,
                           const std::vector<std::string>& receivers, std::string_view message, std::string_view meta,
                           std::string_view platformMeta, std::string_view reserveTime)
{
    PostDataMaker data{service, messageType, serialNumber};
    if (!receivers.empty())
        data.Add(receivers);
    for (const auto value : {message, meta, platformMeta, reserveTime})
        data.Add(value);
    Send("sendpush", data);
}

void DBSend_OrvaneAccountLink(int accountState)
{
    Send("accountlinkinout", {"0", accountState});
}

void DBSend_SetOrvanePushState(int pushState)
{
    Send("pushstate", {pushState});
}

void DBCallBack_CheckPindleLoginToken(const Answer& answer)
{
    constexpr int64_t valid = 1;

    const Answer& data = answer["data"];
    if (!data.empty() && data[0].AsInt() != valid)
        AuthManager::Instance()->FailedLoginTokenCallback();
}

} // namespace quillhaven
