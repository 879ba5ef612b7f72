/*
 * Runs the settings screen: its tabs, the sound and language settings, the account buttons, and
 * the ways to pages, popups and features. on_create wires the tabs and adds the features' buttons;
 * StartOption then fills in texts and states and ends by refreshing and stacking the account
 * buttons. Signing in and out goes through AuthManager, from which UpdateButtonState reads the
 * links back. Both ways of closing ask IsHeld first and then pass through Leave, which clears the
 * flag that StartOption set in GameTimeManager and calls back whoever waits for the end.
 */
#include "services/options/ui_panel_option.h"

#include "account/auth_manager.h"
#include "account/withdrawal_popup.h"
#include "core/analytics.h"
#include "core/app_services.h"
#include "core/asset_bundle_manager.h"
#include "core/game_time_manager.h"
#include "engine/device.h"
#include "engine/json.h"
#include "engine/layout.h"
#include "engine/services.h"
#include "engine/text.h"
#include "net/app_client_manager.h"
#include "services/options/coupon_popup.h"
#include "services/options/language_popup.h"
#include "services/options/option_buttons.h"
#include "services/options/push_popup.h"
#include "services/options/ui_panel_credit.h"
#include "services/options/ui_panel_option_sys.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_panel_popup_three.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "ui/widgets/hv_ui_localization.h"
#include "ui/widgets/pulse.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

using enum e_SocialPlatformType;

bool Offers(e_SocialPlatformType platform)
{
    return services().signIn->offers(PlatformName(platform));
}

void Show(LoginButton& account, e_SocialPlatformType platform, bool isLinked)
{
    account.SetConnected(isLinked);
    // Being linked does not matter here: the button works while CurSocialType is None and the
    // device offers the platform.
    account.button->setEnabled(AuthManager::Instance()->CurSocialType() == None && Offers(platform));
}

void TellAccountChange(const char* platform, bool connects)
{
    OrderedJson values = UserValues();
    values["Platform"] = platform;
    values["action_kind"] = connects ? "Connect" : "Disconnect";
    SendAllAnalyticsCustomEvent("Account_Connect", values);
}

void SwitchAccount(e_SocialPlatformType platform, bool isLinked, bool disconnect)
{
    // Sent before the attempt, so the event tells what the player asked for, not whether it
    // succeeded.
    TellAccountChange(PlatformName(platform).c_str(), !isLinked);
    // The disconnect flag matters for signing out alone; signing in ignores it.
    if (isLinked)
        AuthManager::Instance()->SignOut(platform, disconnect);
    else
        AuthManager::Instance()->SignIn(platform);
}

std::string FacebookPage() // not every installation has one
{
    return readSettings(packageFiles()).facebookPage;
}

// Percent-encodes byte by byte: "a b" becomes "a%20b", as a space is 32, so 32 / 16 gives 2 and 32
// % 16 gives 0. A letter of several bytes in UTF-8 becomes several such groups.
std::string EscapeURL(std::string_view text)
{
    constexpr auto digits = "0123456789ABCDEF";
    std::string escaped;
    // Unsigned, because a negative char would be out of range for isalnum and for the digits.
    for (const unsigned char letter : text)
        if (std::isalnum(letter) || std::string_view("-_.~").find(char(letter)) != std::string_view::npos)
            escaped += char(letter);
        else
            escaped += {'%', digits[letter / 16], digits[letter % 16]};
    return escaped;
}

std::string LetterToSupport()
{
    constexpr int mailbox = 1935, subject = 1746, question = 1747;
    const std::string line(30, '_');
    const std::string body = Text(question) + line + "\n\nDevice Model : " + device().model +
                             "\n\nDevice OS : " + device().system +
                             "\n\nPin ID : " + std::to_string(UserDataManager::Instance()->UserGuid()) + "\n\n" + line;
    // Subject and body are escaped since they hold spaces, line breaks and perhaps an ampersand,
    // which would end the field early. The mailbox goes in as it stands.
    return "mailto:" + Text(mailbox) + "?subject=" + EscapeURL(Text(subject)) + "&body=" + EscapeURL(body);
}

} // namespace

const GameScreen<UIPanelOption> optionScreen{e_UiPanel_Option, "UIPanelOption"};

void UIPanelOption::describe(Class<UIPanelOption> c)
{
    using T = UIPanelOption;
    c.field<&T::optionToggle>("Toggle_Option").field<&T::accountToggle>("Toggle_Account");
    c.field<&T::communityToggle>("Toggle_Community").field<&T::moreToggle>("Toggle_More");
    c.fields<&T::optionTap, &T::accountTap, &T::communityTap, &T::moreTap>();
    c.fields<&T::bgmToggle, &T::effectToggle, &T::languageBtnLabel, &T::userIdLabel, &T::googleAchieveGroup,
             &T::creditBtn, &T::facebookLinkBtn, &T::optionSys>();
    c.fields<&T::facebook, &T::platform, &T::apple, &T::noAccountsText, &T::guestLabelState, &T::guestLabelObj,
             &T::guestLabel, &T::cancelInputObject>();
    c.field<&T::verLabel>("optionSys/verLabel").field<&T::backgroudSprite>("body/Window");
    c.click("cancelBtn", &T::ExitBtnClick);
    c.click("bgmToggle", &T::ToggleBGMSound).click("effectToggle", &T::ToggleEffectSound);
    c.click("couponBtn", &T::CouponBtnClick).click("languageBtn", &T::LanguageBtnClick);
    c.click("alertBtn", &T::PushAlertBtnClick);
    c.click("googleAchieveBtnClick", &T::GoogleAchieveBtnClick);
    c.click("facebook/button", &T::FacebookAccountBtnClick).click("platform/button", &T::GamePlatformBtnClick);
    c.click("apple/button", &T::AppleBtnClick);
    c.click("communityLinkBtn", &T::CommunityLinkBtnClick).click("facebookLinkBtn", &T::FacebookLinkBtnClick);
    c.click("gameTermsBtn", &T::GameTermsBtnClick).click("persnalTermsBtn", &T::PersnalTermsBtnClick);
    c.click("helpBtn", &T::HelpBtnClick).click("NoticeBtn", &T::NoticeBtnClick);
    c.click("supportBtn", &T::SupportBtnClick).click("creditBtn", &T::CreditBtnClick);
}

void UIPanelOption::on_create()
{
    for (const auto& tab : {optionToggle, accountToggle, communityToggle, moreToggle})
        tab->onChange = {[this, tab] { ClickItem(*tab); }};
    AddFeatureButtons();
}

void UIPanelOption::StartOption()
{
    constexpr int idText = 919, versionText = 920, guestNotice = 1477, guest = 673;
    // Leave sets this back to false, so a new way of closing has to go through Leave as well.
    GameTimeManager::Instance()->UpdateUIOptionState = true;
    // A hold left over from an earlier opening would keep the player from closing the settings.
    SetActiveCancelInputObject(false);
    userIdLabel->text = formatText("{0} : {1}", Text(idText), UserDataManager::Instance()->UserGuid());
    verLabel->text = formatText("{0} : {1}.{2}", Text(versionText), AppClientManager::Instance()->GetVersionString(),
                                HVAssetBundleManager::Instance()->assetBundleVer);
    languageBtnLabel->text = LocalizationManager::Instance()->GetNowLanguageName();
    facebook.SetTexts(Text(913), Text(916));
    platform.SetTexts(Text(915), Text(918));
    guestLabel->text = Text(guestNotice, Text(guest));
    apple.button->object().setActive(false);
    creditBtn->setActive(false);
    facebookLinkBtn->setActive(!FacebookPage().empty());
    bgmToggle->setValue(HVSoundManager::Instance()->IsBGMMute());
    effectToggle->setValue(HVSoundManager::Instance()->IsEffectMute());
    optionSys->InitCnt();
    // Turning the tab on leads to ClickItem, which plays the click. If it is on already, no change
    // follows, so the click is played here.
    if (optionToggle->value())
        PlayClick();
    else
        optionToggle->setValue(true);
    UpdateButtonState();
    // Has to come after Apple's button is hidden above, because the stacking depends on whether
    // that button is shown.
    StackAccountButtons();
}

// The tabs

void UIPanelOption::ClickItem(const Toggle& tab)
{
    // A change of tabs reports the one going off as well as the one coming on; acting on the
    // latter alone gives one click and one update.
    if (!tab.value())
        return;
    PlayClick();
    const std::pair<Ref<Toggle>, Ref<Object>> taps[] = {
        {optionToggle, optionTap}, {accountToggle, accountTap}, {communityToggle, communityTap}, {moreToggle, moreTap}};
    // Compares addresses, so the tab has to be one of these four toggles itself; a copy would hide
    // all the contents.
    for (const auto& [toggle, content] : taps)
        content->setActive(toggle.get() == &tab);
}

// Accounts

void UIPanelOption::UpdateButtonState()
{
    const auto accounts = AuthManager::Instance();
    Show(facebook, Facebook, accounts->IsFacebookLogined());
    Show(platform, GooglePlay, accounts->IsGamePlatformLogin());
    Show(apple, Apple, accounts->IsAppleLogined());
    // May be null, so both uses below check it.
    const auto hud = UserDataManager::Instance()->FindMainUILabel();
    // Once Facebook is linked its shortcut is switched off; signing out does not bring it back
    // here.
    if (hud && accounts->IsFacebookLogined())
        hud->SetShotcutFBInterBtnState(false);
    googleAchieveGroup->setActive(accounts->IsGamePlatformLogin());
    // Apple is not asked, since StartOption hides its button: a device offering nothing else still
    // shows the text.
    noAccountsText->setActive(!Offers(Facebook) && !Offers(GooglePlay));
    ShowGuestNotice();
    if (hud)
        hud->CheckOptionNewTag();
}

void UIPanelOption::ShowGuestNotice()
{
    constexpr int standardHeight = 900, edge = 10;
    guestLabelObj->setActive(guestLabelState);
    backgroudSprite->height = standardHeight + (guestLabelState ? guestLabel->height + edge : 0);
    for (const LoginButton* account : {&facebook, &platform, &apple})
        Pulse(account->button->object(), guestLabelState);
}

// Below one another, without a gap where Apple's is hidden.
void UIPanelOption::StackAccountButtons()
{
    constexpr vec3 step(0, -108, 0);
    Object &first = apple.button->object(), &second = facebook.button->object();
    // With Apple's button at y = 100 and shown, Facebook's goes to -8 and the platform's to -116.
    // With it hidden, they go to 100 and -8.
    second.setPosition(first.position() + (first.activeSelf() ? step : vec3(0)));
    platform.button->object().setPosition(second.position() + step);
}

void UIPanelOption::FacebookAccountBtnClick()
{
    PlayClick();
    // Facebook is the one account that is signed out with the disconnect flag set.
    SwitchAccount(Facebook, AuthManager::Instance()->IsFacebookLogined(), true);
}

void UIPanelOption::GamePlatformBtnClick()
{
    PlayClick();
    SwitchAccount(GooglePlay, AuthManager::Instance()->IsGamePlatformLogin(), false);
}

void UIPanelOption::AppleBtnClick()
{
    SwitchAccount(Apple, AuthManager::Instance()->IsAppleLogined(), false);
}

// The settings themselves

void UIPanelOption::ToggleBGMSound()
{
    PlayClick();
    HVSoundManager::Instance()->ToggleBGMSound();
}

void UIPanelOption::ToggleEffectSound()
{
    PlayClick();
    HVSoundManager::Instance()->ToggleEffectSound();
}

void UIPanelOption::CouponBtnClick()
{
    PlayClick();
    OpenScreen<UIPanelPopupCoupon>()->StartPopupCoupon();
}

void UIPanelOption::LanguageBtnClick()
{
    PlayClick();
    OpenScreen<UIpanelPopupLangScroll>()->LanguageScrollStart();
}

void UIPanelOption::PushAlertBtnClick()
{
    PlayClick();
    OpenScreen<UIPanelPopupPush>()->StartPopupPush();
}

void UIPanelOption::GoogleAchieveBtnClick()
{
    services().achievements->show();
}

// Others, and what there is to read

void UIPanelOption::OpenPage(const std::string& address)
{
    PlayClick();
    OpenURL(address);
}

void UIPanelOption::CommunityLinkBtnClick()
{
    // The address is looked up like a caption, so it can differ from language to language.
    OpenPage(Text(1930));
}

void UIPanelOption::FacebookLinkBtnClick()
{
    OpenPage(FacebookPage());
}

void UIPanelOption::GameTermsBtnClick()
{
    OpenPage(Text(1931));
}

void UIPanelOption::PersnalTermsBtnClick()
{
    constexpr int title = 1490, description = 1492, privacy = 929, deletion = 1491;
    PlayClick();
    const auto popup = OpenScreen<UIPanelPopupThree>();
    popup->StartPopupBtnThree(Text(title), Text(description), Text(privacy), Text(deletion));
    // Set after the popup has opened, since they run only on the player's choice. They capture
    // nothing of this panel, so they do not depend on it still being there.
    popup->leftBtnCallback = [] { OpenURL(Text(1932)); };
    popup->rightBtnCallback = [] { OpenScreen<UIPanelPopupWithdrawal>()->StartPopupWithdrawal(); };
}

void UIPanelOption::HelpBtnClick()
{
    OpenPage(Text(1933));
}

void UIPanelOption::NoticeBtnClick()
{
    OpenPage(Text(1934));
}

void UIPanelOption::SupportBtnClick()
{
    // A mailto address goes the same way as a page, leaving it to the device to start a mail
    // program.
    OpenPage(LetterToSupport());
}

void UIPanelOption::CreditBtnClick()
{
    PlayClick();
    OpenScreen<UIPanelCredit>()->StartPanelCredit();
}

// Two in a row, the first where the credits would be: nobody sees their button.
void UIPanelOption::AddFeatureButtons()
{
    // Mirrors the x of the credits' button: from (150, -200) the left place is (-150, -200).
    const vec3 right = creditBtn->position(), left = right * vec3(-1, 1, 1), down(0, -120, 0);
    // A copy, so that sorting leaves the shared list as it was.
    std::vector<OptionButton> buttons = OptionButtons::all();
    // Buttons with equal places come in no guaranteed order, as this sort is not stable.
    std::ranges::sort(buttons, {}, &OptionButton::place);
    for (int place = 0; const OptionButton& button : buttons)
    {
        const auto line = addChild(creditBtn->parent(), "Prefabs/Q_UI_Prefabs/OptionLine");
        line->name = button.name;
        // This place counts the sorted buttons and is not the button's own number. Place 0 stands
        // right in row 0, 1 left and 2 right in row 1, and 3 left in row 2, since (place + 1) / 2
        // rounds down. The left of row 0 stays free.
        line->setPosition((place % 2 ? left : right) + down * float((place + 1) / 2));
        line->child("Icon")->get<Sprite>()->spriteName = button.picture;
        line->child("Caption")->get<HVUiLocalization>()->textIndex = button.text;
        // Takes the function pointer by value, because the vector ends with this method while the
        // button lives on.
        line->get<Button>()->onClick = {[open = button.open] {
            PlayClick();
            open();
        }};
        ++place;
    }
}

// Closing

void UIPanelOption::SetActiveCancelInputObject(bool active)
{
    cancelInputObject->setActive(active);
}

void UIPanelOption::ExitBtnClick()
{
    // While held, the touch is dropped before anything changes, so the callback remains for the
    // real closing.
    if (IsHeld())
        return;
    Leave();
    PlayClick();
    Close();
}

// Closes through UiManager and without a click, but keeps to the same hold and the same farewell
// as the button.
void UIPanelOption::SystemCloseCall()
{
    if (IsHeld())
        return;
    Leave();
    UiManager::Instance()->CloseUiPanelGameObj(object());
}

bool UIPanelOption::IsHeld() const
{
    // The covering object is itself the flag, so what blocks the touches and what blocks the
    // closing cannot disagree.
    return cancelInputObject->activeSelf();
}

void UIPanelOption::Leave()
{
    GameTimeManager::Instance()->UpdateUIOptionState = false;
    // Emptied before it is called: if the callback closes the settings again or sets a new
    // callback, the old one does not run twice and the new one is not lost.
    if (const auto told = std::exchange(CancelBtnCallback, nullptr))
        told();
}

} // namespace quillhaven
