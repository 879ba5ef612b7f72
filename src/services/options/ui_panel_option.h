// The settings: sound, language, notifications and coupons, the accounts on which the town is safe, the way to others,
// and all there is to read.
#pragma once

#include <functional>

#include "account/login_type_popup.h"
#include "engine/ui/toggle.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelOptionSys;

class UIPanelOption : public HVUIPanelInterface
{
public:
    std::function<void()> CancelBtnCallback; // once, when it closes

    void StartOption();
    void UpdateButtonState();                     // whenever somebody signs in or out
    void SetActiveCancelInputObject(bool active); // keeps the player here

    void ExitBtnClick() override;
    void SystemCloseCall() override;

    void on_create() override;

    static void describe(Class<UIPanelOption>);

private:
    void ClickItem(const Toggle& tab);
    void ShowGuestNotice();
    void StackAccountButtons();
    void AddFeatureButtons();
    static void OpenPage(const std::string& address);
    bool IsHeld() const;
    void Leave();

    void ToggleBGMSound();
    void ToggleEffectSound();
    void CouponBtnClick();
    void LanguageBtnClick();
    void PushAlertBtnClick();
    void GoogleAchieveBtnClick();

    void FacebookAccountBtnClick();
    void GamePlatformBtnClick();
    void AppleBtnClick();

    void CommunityLinkBtnClick();
    void FacebookLinkBtnClick();
    void GameTermsBtnClick();
    void PersnalTermsBtnClick();
    void HelpBtnClick();
    void NoticeBtnClick();
    void SupportBtnClick();
    void CreditBtnClick();

    Ref<Toggle> optionToggle, accountToggle, communityToggle, moreToggle;
    Ref<Object> optionTap, accountTap, communityTap, moreTap; // what they show

    Ref<Toggle> bgmToggle, effectToggle; // on: muted
    Ref<Label> languageBtnLabel, userIdLabel, verLabel;
    Ref<Object> googleAchieveGroup, creditBtn, facebookLinkBtn;
    Ref<UIPanelOptionSys> optionSys;

    LoginButton facebook, platform, apple;
    Ref<Object> noAccountsText;   // the device has none to offer
    bool guestLabelState = false; // it has, and asks guests to use them
    Ref<Object> guestLabelObj;
    Ref<Label> guestLabel;
    Ref<Sprite> backgroudSprite; // higher with the guest's notice

    Ref<Object> cancelInputObject; // lies over all the others
};

} // namespace quillhaven
