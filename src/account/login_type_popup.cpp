#include "account/login_type_popup.h"

#include "account/auth_manager.h"
#include "core/analytics.h"
#include "core/resolution_manager.h"
#include "engine/json.h"
#include "engine/preferences.h"
#include "engine/services.h"
#include "engine/ui/panel.h"
#include "ui/back_key.h"
#include "ui/localization_manager.h"
#include "ui/popups/popup_motion.h"
#include "ui/screen_list.h"
#include "ui/ui_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

void PlaceBelow(Object& object, const Object& above, float distance)
{
    object.setPosition(above.position() - vec3(0, distance, 0));
}

} // namespace

void LoginButton::describe(Class<LoginButton> c)
{
    c.fields<&LoginButton::button, &LoginButton::notConnected, &LoginButton::connected, &LoginButton::connectLabel,
             &LoginButton::disconnectLabel>();
}

void LoginButton::SetTexts(const std::string& connect, const std::string& disconnect)
{
    connectLabel->text = connect;
    disconnectLabel->text = disconnect;
}

void LoginButton::SetConnected(bool isConnected)
{
    connected->setActive(isConnected);
    notConnected->setActive(!isConnected);
    button->setEnabled(!isConnected);
}

const GameScreen<UIPanelPopupLoginType> popupLoginTypeScreen{e_UiPanel_PopupLoginType, "UIPanelPopupLoginType"};

void UIPanelPopupLoginType::describe(Class<UIPanelPopupLoginType> c)
{
    using T = UIPanelPopupLoginType;
    c.field<&T::background>("Window");
    c.fields<&T::platformIcon, &T::titleLabel, &T::guestLabel, &T::buttonGroup, &T::touchGroup, &T::cancelBtn,
             &T::guestBtn, &T::apple, &T::gamePlatform, &T::facebook>();
    c.click("cancelBtn", &T::ExitPanel).click("guestBtn", &T::GuestLoginBtnClick);
    c.click("apple/button", &T::AppleLoginClick).click("gamePlatform/button", &T::PlatformLoginBtnClick);
    c.click("facebook/button", &T::FBLoginBtnClick);
}

void UIPanelPopupLoginType::on_create()
{
    ResolutionManager::Instance()->SetResXPos(cancelBtn->object(), true);
    ResolutionManager::Instance()->SetResYPos(cancelBtn->object(), true);
}

// There may be no table of texts yet.
void UIPanelPopupLoginType::StartPopupLoginType()
{
    UserDataManager::Instance()->qh_LUD.social_id.clear();
    Show(true);
    const auto texts = LocalizationManager::Instance();
    titleLabel->text = texts->GetNowLanguageMessage_LoginPopupMsgTitle();
    gamePlatform.SetTexts(texts->GetNowLanguageMessage_LoginPopupConnectGooglePlay(),
                          texts->GetNowLanguageMessage_LoginPopupDisconnectGooglePlay());
    facebook.SetTexts(texts->GetNowLanguageMessage_LoginPopupConnectFacebook(),
                      texts->GetNowLanguageMessage_LoginPopupDisconnectFacebook());
    apple.SetTexts(texts->GetNowLanguageMessage_LoginPopupConnectApple(),
                   texts->GetNowLanguageMessage_LoginPopupDisconnectApple());
    guestLabel->text = texts->GetNowLanguageMessage_LoginPopupConnectGuest();
    apple.SetConnected(AuthManager::Instance()->IsAppleLogined());
}

void UIPanelPopupLoginType::StartPopupLoginTypeForCreateCharacter()
{
    Show(false);
    titleLabel->text = Text(676);
    gamePlatform.SetTexts(Text(915), Text(918));
    facebook.SetTexts(Text(913), Text(916));
}

void UIPanelPopupLoginType::Show(bool forRestart)
{
    isRestart = forRestart;
    guestLoginStartState = false;
    StandBeforeAllElse();
    touchGroup->setActive(false);

    buttonGroup->setPosition({0, isRestart ? 0 : -62, 0});
    background->height = isRestart ? 636 : 510;
    cancelBtn->object().setActive(!isRestart);
    guestBtn->object().setActive(isRestart);
    gamePlatform.button->object().setActive(true);
    apple.button->object().setActive(false);
    platformIcon->spriteName = "account_play_icon";
    platformIcon->color = {178 / 255.f, 203 / 255.f, 57 / 255.f, 1};

    const auto platforms = AuthManager::Instance();
    gamePlatform.SetConnected(platforms->IsGamePlatformLogin());
    facebook.SetConnected(platforms->IsFacebookLogined());
    ArrangeButtons();
}

void UIPanelPopupLoginType::ArrangeButtons()
{
    Object &first = apple.button->object(), &second = facebook.button->object(), &third = gamePlatform.button->object();
    PlaceBelow(second, first, first.activeSelf() ? 104 : 0);
    PlaceBelow(third, second, 104);
    PlaceBelow(guestBtn->object(), third.activeSelf() ? third : second, 77);
}

void UIPanelPopupLoginType::on_update()
{
    if (IsBackPressed())
    {
        if (!isRestart)
            ExitPanel();
        else if (guestLoginStartState)
            return;
        else
            GuestLoginBtnClick();
    }
    if (isRestart)
        StandBeforeAllElse();
}

// Nobody gets on without it, so the scene that opens around it must not hide it.
void UIPanelPopupLoginType::StandBeforeAllElse()
{
    const auto root = UiManager::Instance()->GetUiRoot2D();
    if (object().parent() != root)
        object().setParent(root, false);
    object().get<Panel>()->alpha = 1;
    object().setPosition({0, 0, -1000});
    object().setScale({1, 1, 1});
}

void UIPanelPopupLoginType::TellChoice(const char* platform) const
{
    OrderedJson values = UserValues();
    values["Platform"] = platform;
    values["action_kind"] = "Connect";
    SendAllAnalyticsCustomEvent(isRestart ? "Account_Connect_Restart" : "Account_Connect_Character", values);
}

void UIPanelPopupLoginType::GuestLoginBtnClick()
{
    TellChoice("Guest");
    guestLoginStartState = true;
    AuthManager::Instance()->SignIn(e_SocialPlatformType::Guest);
    ExitPanel();
}

void UIPanelPopupLoginType::FBLoginBtnClick()
{
    TellChoice("Facebook");
    AuthManager::Instance()->SignIn(e_SocialPlatformType::Facebook);
    ExitPanel();
}

void UIPanelPopupLoginType::PlatformLoginBtnClick()
{
    TellChoice("GooglePlay");
    AuthManager::Instance()->SignIn(e_SocialPlatformType::GooglePlay);
    ExitPanel();
}

void UIPanelPopupLoginType::AppleLoginClick()
{
    TellChoice("Apple");
    AuthManager::Instance()->SignIn(e_SocialPlatformType::Apple);
}

void UIPanelPopupLoginType::GmailBtnClick()
{
    TellChoice("Gmail");
    ExitPanel();
}

void UIPanelPopupLoginType::ExitPanel()
{
    if (isRestart)
    {
        preferences().set("IsRemainAuth", 0);
        preferences().set("AchieveRestartLoginState", 0);
    }
    object().get<PopupMotion>()->Close();
}

} // namespace quillhaven
