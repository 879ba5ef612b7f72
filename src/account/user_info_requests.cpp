#include "account/user_info_requests.h"

#include "account/account_requests.h"
#include "account/auth_manager.h"
#include "core/analytics.h"
#include "core/app_services.h"
#include "core/game_time_manager.h"
#include "core/game_util_manager.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "data/cash_prices.h"
#include "data/game_data_manager.h"
#include "dungeon/stamina.h"
#include "engine/json.h"
#include "engine/preferences.h"
#include "engine/text.h"
#include "events/gifts/popup_notice.h"
#include "heroes/book/hero_collection.h"
#include "net/db_send_manager.h"
#include "net/network_crash_log_manager.h"
#include "net/number_answers.h"
#include "net/server_clock_requests.h"
#include "net/server_modes.h"
#include "quests/mastery/mastery.h"
#include "services/offerwall.h"
#include "shops/fixed_charge_requests.h"
#include "shops/orders/order_boards.h"
#include "shops/package_offers.h"
#include "social/friends/social_manager.h"
#include "town/units/planned_units.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/popups/error_popup.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const ServerModes userInfoModes{
    {"uinfo", Script::User, DBCallBack_Get_UserInfo, {.judgesItself = true, .beforeSession = true}},
    {"charstat", Script::SkinChange, nullptr, {.judgesItself = true}}, // a mere report
};

void DBSend_Get_UserInfo()
{
    SendAllAnalyticsCustomEvent("Tarn_Check_Start");
    Send("uinfo", {UserDataManager::Instance()->qh_LUD.social_id, 1, "", AuthManager::Instance()->ADID});
}

void DBSend_CharStat()
{
    Send("charstat");
}

namespace
{

constexpr auto longTime = "yyyyMMddHHmmss";

// The server tells the state as one list. What stands where:

void TakeIdentity(UserDataManager& user, const Answer& told)
{
    user.UserGuid() = told[0].AsInt();
    user.UserLevel() = Number(told[1]);
    user.UserExp() = told[2].AsInt();
    user.NickName() = told[7].AsText();
    user.Have_HeroSlot() = Number(told[8]);
    user.Have_WeaponSlot() = Number(told[9]);
    user.ProfileIndex() = Number(told[29]);
    user.LastAccessDate = readInstant(told[6].AsText(), longTime);
    user.CreateCharDate = readInstant(told[32].AsText(), longTime);
    user.cvc_mst = told[35].AsText();
    user.CVC_make();
    user.uInfoCallCount = Number(told[36]);
    user.reviewLinkState = Number(told[37]);
    user.IsNicknameChangeable = told[46][0].AsInt() == 0;
    user.IsProfilePhotoFirstTime = told[46][1].AsInt() == 0;
    SetOfferwallUserID(std::to_string(user.UserGuid()));

    constexpr int ownPhoto = 20;
    const std::string photo = told[33].AsText();
    if (user.ProfileIndex() == ownPhoto && photo != "0" && !photo.empty())
        SocialManager::Instance()->LoadProfileThumbnail(user.UserGuid(), photo);
}

void TakeCurrencies(UserDataManager& user, const Answer& told)
{
    user.AddGold(told[3].AsInt(), false);
    user.AddCash(told[4].AsInt(), false);
    user.AddSocialPoint(told[5].AsInt(), false);
    user.SetCustomMileage(told[28].AsInt(), false);
    user.maxGachaMileage = told[31].AsInt();
    user.SetGachaMileage(told[30].AsInt(), false);
}

void TakeTown(UserDataManager& user, const Answer& told)
{
    user.Base_Population() = told[14].AsInt();
    user.AddPublicPopulationLimit(user.Base_Population());
    My<TownMastery>().masteryGoldLevel = Number(told[15]);
    user.UserLevelupMid() = Number(told[16]);
    My<PlannedUnits>().userDAEventUnitData = NumbersIn(told[48]);
    My<OrderBoards>().dragonshop_level = Number(told[23]);
}

void TakeStamina(const Answer& told)
{
    StaminaGauge& stamina = My<StaminaGauge>();
    for (size_t item = 0; item < std::min(told[44].size(), stamina.healthItem_buyInfo.size()); ++item)
        stamina.SetHealthItemBuyInfo(item, Number(told[44][item]));
    if (told[45].empty())
        stamina.SetServerHealthResetData(1800, 1);
    else
        stamina.SetServerHealthResetData(Number(told[45][0]), Number(told[45][1]));
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    const Instant periodBegan = parseInstant(told[12].AsText()).value_or(now);
    stamina.SetServerHealthGageDefult(Number(told[11]), Number(told[13]), int((now - periodBegan).wholeSeconds()));
    stamina.healthUpdateHour = Number(told[47]);
    stamina.SetHealthUpdateTime();
    My<s_HealthShopData>() = {};
}

void TakeDay(UserDataManager& user, const Answer& told)
{
    user.DailyLastDay = readInstant(told[19].AsText(), "yyMMdd");
    user.LastDailyBonusIndex = Number(told[34]);
    user.LastNewbieDailyBonusRewardCount = Number(told[42]);
}

void TakeOfferHouses(const Answer& told)
{
    My<PlannedUnits>().userADUnitData = NumbersIn(told[41]);
    InitOfferwallTime();
    My<OfferHouses>().userADUnitReopenTimeArr = {readInstant(told[40].AsText(), longTime),
                                                 readInstant(told[50].AsText(), longTime)};
}

void TakeTutorial(const Answer& told)
{
    const auto tutorial = TutorialManager::Instance();
    for (size_t place = 0; place < std::min(told[18].size(), tutorial->tutorialActiveEndStep.size()); ++place)
        tutorial->tutorialActiveEndStep[place] = Number(told[18][place]);
    tutorial->workGuideFindDelayTime = parseNumber<float>(told[38][0].AsText()).value_or(0);
    tutorial->workGuideLevel = Number(told[38][1]);
    tutorial->workGuideMentDelayTime = Number(told[38][2]);
}

void TakeOffers(const Answer& told)
{
    const auto game = GameDataManager::Instance();
    My<CashPrices>().transNeedGoldCashStandard = Number(told[25]);
    My<PopupNotices>().gPopupNoticeDBIndexList = NumbersIn(told[51]);
    My<PackageOffers>().StarterPackageAlarmAllData.clear();
    for (const Answer& alarm : told[39])
    {
        const int package = Number(alarm[0]);
        My<PackageOffers>().StarterPackageAlarmAllData[package] = {package, Number(alarm[1]), Number(alarm[2])};
    }
    game->happyPointDataList.clear();
    for (const Answer& band : told[43])
        game->happyPointDataList.push_back({Number(band[0]), Number(band[1]), Number(band[2])});
    for (const Answer& push : told[26])
        GameUtilManager::Instance()->PushMinSecTable[Number(push[0])] = Number(push[1]);
}

void TakeUser(const Answer& told)
{
    const auto user = UserDataManager::Instance();
    TakeIdentity(*user, told);
    TakeCurrencies(*user, told);
    TakeTown(*user, told);
    TakeStamina(told);
    TakeDay(*user, told);
    TakeOfferHouses(told);
    TakeTutorial(told);
    TakeOffers(told);
}

// What can go wrong at the door

void CloseWithoutNotifications()
{
    LocalNotificationController::AllClearLocalNotification();
    CloseApp(false);
}

void RefuseAuthentication()
{
    const auto texts = LocalizationManager::Instance();
    ShowErrorPopup(texts->GetNowLanguageMessage_Confirm(), texts->GetNowLanguageMessage_Error_3(),
                   CloseWithoutNotifications);
}

void TellError(int64_t code)
{
    SendAllAnalyticsCustomEvent("SVR_EXCEPTION", {{"Exception_Index", code}});
    const auto texts = LocalizationManager::Instance();
    ShowErrorPopup(texts->GetNowLanguageMessage_Confirm(),
                   texts->GetNowLanguageMessage_Error_A07(false) + " [" + std::to_string(code) + ']',
                   [] { DBSendManager::Instance()->MoveStartScene(); });
}

void TellAccountIsGone()
{
    UserDataManager::Instance()->DeleteLocalUserData();
    ShowErrorPopup(Text(89), Text(1503), [] {
        AuthManager::Instance()->SignOutAccountDelete();
        CloseApp(false);
    });
}

void RetryGetAccount()
{
    GameDataManager::Instance()->ResetRetryCount();
    StateManager::Instance()->SetLogin_State(LI_INPUT_NAME_START);
}

void ExitAppliction()
{
    CloseApp(false);
}

// The account has no character yet: the player makes one, or the server needs a moment to know of it.
Sequence DelayRetry()
{
    const auto state = StateManager::Instance();
    state->SetLogin_State(LI_INPUT_NAME_WAIT);
    co_await seconds(1);
    if (GameDataManager::Instance()->IsRetryGetAccount())
        state->SetLogin_State(LI_INPUT_NAME_START);
    else
        ShowQuestionPopup(Text(214), Text(621), Text(832), RetryGetAccount, ExitAppliction);
}

struct NextTry
{
    Running wait;
};

void RetryLater()
{
    WithSession().restart(My<NextTry>().wait, DelayRetry());
}

// The last steps of the login

void CompleteLogin()
{
    StateManager::Instance()->SetLogin_State(LI_LOGIN_COMPLETE);
}

void RecheckPushTerms(bool agreed)
{
    UserDataManager::Instance()->SetPushTerms(agreed);
    DBSend_UpdateTerms();
    CompleteLogin();
}

void TellLanguageOnce()
{
    if (preferences().number("SetServerLanguage") != 0)
        return;
    DBSend_SetServerLanguage();
    preferences().set("SetServerLanguage", 1);
}

void TakeSignIn(const Answer& answer)
{
    const Answer& data = answer["data"];
    const auto user = UserDataManager::Instance();
    user->InitUserData();
    if (!data[0].empty())
        TakeUser(data[0]);
    My<PopupNotices>().known = NumbersIn(answer["knownNotices"]);
    if (const std::string key = data[1].AsText(); !key.empty())
    {
        user->SetSession_Key(key);
        DBSendManager::Instance()->isFBSate = false;
    }

    const auto platforms = AuthManager::Instance();
    if (platforms->isFirstConnectGP)
        platforms->GamePlatformConnectGameServer();
    TellLanguageOnce();
    const bool asksForPush = data[0][27].AsInt() == 1;
    if (asksForPush)
        ShowQuestionPopup(
            Text(958), Text(957), Text(959), [] { RecheckPushTerms(true); }, [] { RecheckPushTerms(false); });
    else
        CompleteLogin();
    DBSend_FixedChargeInfo(AskForSubscriptions, -1);
    NetworkCrashLogManager::Instance()->LoadAndSendCrashLog();
}

} // namespace

void DBCallBack_Get_UserInfo(const Answer& answer)
{
    enum Code
    {
        Good = 0,
        NoCharacter = 12,
        UnknownUser = 1009,
        WrongUser = 1010,
    };
    const int64_t code = answer["retcd"].AsInt();
    if (code == UnknownUser || code == WrongUser)
        return RefuseAuthentication();
    if (code == NoCharacter)
        return RetryLater();
    if (code != Good)
        return TellError(code);

    UserDataManager::Instance()->ClearPopulationSet();
    TakeServerTime(answer["sdata"][0]);
    DBSendManager::Instance()->isServerOurs = answer["ours"].AsInt() != 0;

    constexpr int accountIsGone = 9;
    const int64_t ban = answer["ban"].AsInt();
    if (ban == accountIsGone)
        TellAccountIsGone();
    else if (ban != 0)
        ShowErrorPopup(Text(356), Text(1289), ExitAppliction);
    else
        TakeSignIn(answer);
}

} // namespace quillhaven
