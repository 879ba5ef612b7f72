#include "account/account_choice_popup.h"

#include "account/auth_manager.h"
#include "core/analytics.h"
#include "engine/json.h"
#include "engine/text.h"
#include "quests/levels/level_up_manager.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"
#include "ui/popups/popup_motion.h"
#include "ui/screen_list.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

enum Choice
{
    KeepCurrent = 1,
    TakeOther,
};

s_SocialAccountData AccountOfDevice()
{
    const auto user = UserDataManager::Instance();
    const bool hasName = user->NickName() != user->qh_LUD.social_id; // a new account is called by its key
    return {.userGuid = user->UserGuid(),
            .level = user->UserLevel(),
            .nickName = hasName ? user->NickName() : "-",
            .lastAccess = user->LastAccessDate,
            .exp = user->GetExp(),
            .gold = user->GetGold(),
            .cash = user->GetCash()};
}

const char* NameForAnalytics(e_SocialPlatformType platform)
{
    switch (platform)
    {
    case e_SocialPlatformType::Facebook:
        return "Facebook";
    case e_SocialPlatformType::GooglePlay:
        return "Google";
    case e_SocialPlatformType::GameCenter:
        return "GameCenter";
    default:
        return "Guest";
    }
}

void TellChoice(Choice choice, const char* platform, int level)
{
    OrderedJson values = UserValues();
    values["action_kind"] = int(choice);
    values["Platform"] = platform;
    values["Platform_User_Level"] = level;
    SendAllAnalyticsCustomEvent("Account_Connect_SELECT", values, false);
}

} // namespace

void AccountColumn::describe(Class<AccountColumn> c)
{
    using T = AccountColumn;
    c.fields<&T::deviceLabel, &T::nickNameLabel, &T::timeTitleLabel, &T::timeLabel, &T::levelLabel, &T::levelBar,
             &T::goldLabel, &T::cashLabel, &T::buttonLabel>();
}

void AccountColumn::Show(const std::string& device, const s_SocialAccountData& account, int64_t expMax)
{
    // At the start of the game, the server has not told yet what the device's account has.
    const auto known = [isKnown = account.userGuid != 0](const std::string& text) { return isKnown ? text : "-"; };
    deviceLabel->text = device;
    nickNameLabel->text = known(account.nickName);
    timeTitleLabel->text = Text(1438);
    timeLabel->text = known(toText(account.lastAccess, "MM.dd.yyyy HH:mm"));
    levelLabel->text = known(LevelText(account.level));
    levelBar->setValue(expMax > 0 ? float(double(account.exp) / double(expMax)) : 0);
    goldLabel->text = known(toText(account.gold));
    cashLabel->text = known(toText(account.cash));
    buttonLabel->text = Text(1439);
}

const GameScreen<UIPanelChoiceUserAccount> choiceUserAccountScreen{e_UiPanel_ChoiceUserAccount, "UIPanelUserAccount"};

void UIPanelChoiceUserAccount::describe(Class<UIPanelChoiceUserAccount> c)
{
    using T = UIPanelChoiceUserAccount;
    c.fields<&T::titleLabel, &T::descObj, &T::descLabel, &T::current, &T::other>();
    c.click("current/button", &T::CurBtnClick).click("other/button", &T::NewBtnClick);
}

void UIPanelChoiceUserAccount::StartChoiceAccount(const s_SocialAccountData& account, bool showDescription)
{
    object().setPosition({0, 0, -1000});
    returnValue = account.socialId;
    newLevel = account.level;
    titleLabel->text = Text(1419);
    descLabel->text = Text(1431);
    descObj->setActive(showDescription);
    current.Show(Text(1436), AccountOfDevice(), UserDataManager::Instance()->GetExpMax());
    other.Show(Text(1437), account, LevelUpManager::Instance()->getMaxExp(account.level));
}

void UIPanelChoiceUserAccount::CurBtnClick()
{
    TellChoice(KeepCurrent, "Guest", UserDataManager::Instance()->UserLevel());
    if (CurBtnReturn)
        CurBtnReturn(returnValue);
    object().get<PopupMotion>()->Close();
}

void UIPanelChoiceUserAccount::NewBtnClick()
{
    TellChoice(TakeOther, NameForAnalytics(AuthManager::Instance()->CurSocialType()), newLevel);
    if (NewBtnReturn)
        NewBtnReturn(returnValue); // the game begins anew and forgets the platform
    object().get<PopupMotion>()->Close();
}

} // namespace quillhaven
