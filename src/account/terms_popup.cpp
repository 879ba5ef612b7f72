#include "account/terms_popup.h"

#include "core/analytics.h"
#include "core/app_services.h"
#include "engine/json.h"
#include "engine/preferences.h"
#include "net/db_send_manager.h"
#include "net/settings.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/hv_popup.h"
#include "ui/screen_list.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

void TermsRow::describe(Class<TermsRow> c)
{
    c.fields<&TermsRow::label, &TermsRow::checkLabel, &TermsRow::moreLabel, &TermsRow::checkMark>();
}

const GameScreen<UIPanelPopupTerms> popupTermsScreen{e_UiPanel_TermsPopup, "UIPanelPopupTerms"};

void UIPanelPopupTerms::describe(Class<UIPanelPopupTerms> c)
{
    using T = UIPanelPopupTerms;
    c.fields<&T::titleLabel, &T::gameTermsSubLabel, &T::gameTerms, &T::persnalInfo, &T::adPush, &T::okBtn,
             &T::okBtnLabel, &T::allAgreeBtnLabel>();
    c.click("gameTerms/checkBox", &T::GameTermsCheckBox).click("gameTerms/moreBtn", &T::GameTermsMoreBtn);
    c.click("persnalInfo/checkBox", &T::PersnalInfoCheckBox).click("persnalInfo/moreBtn", &T::PersnalInfoMoreBtn);
    c.click("adPush/checkBox", &T::AdPushCheckBox).click("adPush/moreBtn", &T::AdPushMoreBtn);
    c.click("okBtn", &T::OkBtnClick).click("cancelBtn", &T::CancelBtnClick).click("allAgreeBtn", &T::AllAgreeBtnClick);
}

void UIPanelPopupTerms::StartTermsPopup()
{
    SetTexts();
    const auto user = UserDataManager::Instance();
    user->SetGameTerms(false);
    user->SetPersnalTerms(false);
    user->SetPushTerms(false);
    user->SetNightPushTerms(false);
    CheckTerms();
}

void UIPanelPopupTerms::SetTexts()
{
    titleLabel->text = ByLanguage("게임 이용 약관", "Terms and Conditions of Competition");
    gameTerms.label->text =
        ByLanguage("게임 이용 약관 동의 (필수)", "Agreement on Terms and Conditions of Competition (Mandatory)");
    gameTermsSubLabel->text = ByLanguage("광고성 정보 수신 동의도 포함되어 있습니다.",
                                         "It also includes reception consent of advertising information.");
    persnalInfo.label->text = ByLanguage("개인정보 수집/이용 동의 (필수)",
                                         "Consent for personal information collection / utilization (Mandatory)");
    adPush.label->text = ByLanguage("야간(오후 9시 ~ 오전 8시)\n광고성 Push 수신 동의 (선택)",
                                    "I agree to news and offers at night,\nfrom 9 p.m. to 8 a.m. (optional)");
    for (const TermsRow* row : {&gameTerms, &persnalInfo, &adPush})
    {
        row->checkLabel->text = ByLanguage("동의하기", "Consent");
        row->moreLabel->text = ByLanguage("내용보기", "View contents");
    }
    okBtnLabel->text = ByLanguage("시작하기", "Start");
    allAgreeBtnLabel->text = ByLanguage("모두 동의", "Assent all");
}

void UIPanelPopupTerms::CheckTerms()
{
    const auto user = UserDataManager::Instance();
    gameTerms.checkMark->setActive(user->GameTerms());
    persnalInfo.checkMark->setActive(user->PersnalTerms());
    adPush.checkMark->setActive(user->NightPushTerms());
    okBtn->setEnabled(user->GameTerms() && user->PersnalTerms());
}

// Who agrees to the terms also agrees to messages by day.
void UIPanelPopupTerms::GameTermsCheckBox()
{
    const auto user = UserDataManager::Instance();
    user->SetGameTerms(!user->GameTerms());
    user->SetPushTerms(user->GameTerms());
    CheckTerms();
}

void UIPanelPopupTerms::PersnalInfoCheckBox()
{
    const auto user = UserDataManager::Instance();
    user->SetPersnalTerms(!user->PersnalTerms());
    CheckTerms();
}

void UIPanelPopupTerms::AdPushCheckBox()
{
    const auto user = UserDataManager::Instance();
    user->SetNightPushTerms(!user->NightPushTerms());
    CheckTerms();
}

void UIPanelPopupTerms::AllAgreeBtnClick()
{
    const auto user = UserDataManager::Instance();
    user->SetGameTerms(true);
    user->SetPersnalTerms(true);
    user->SetPushTerms(true);
    user->SetNightPushTerms(true);
    CheckTerms();
}

void UIPanelPopupTerms::GameTermsMoreBtn()
{
    OpenURL(readSettings(packageFiles()).termsPage);
}

void UIPanelPopupTerms::PersnalInfoMoreBtn()
{
    OpenURL(readSettings(packageFiles()).privacyPage);
}

void UIPanelPopupTerms::OkBtnClick()
{
    constexpr auto firstTime = "Accept_terms_Popup";

    if (preferences().number(firstTime) == 0)
    {
        preferences().set(firstTime, 1);
        SendAllAnalyticsCustomEvent(firstTime);
    }
    preferences().set("TermsAgree", 1);
    if (OkBtnCallback)
        OkBtnCallback();
    Close();
}

void UIPanelPopupTerms::CancelBtnClick()
{
    const auto popup = OpenScreen<UIPanelHVPopupScript>();
    popup->HVPopupSettingNoLocalize(ByLanguage("약관에 동의를 해야\n게임을 진행할 수 있습니다",
                                               "You must agree to the terms and\nconditions before you play the game."),
                                    false);
    popup->OkBtnCallback = popup->CancelBtnCallback = [] { DBSendManager::Instance()->MoveInitIntroScene(); };
    if (CancelBtnCallback)
        CancelBtnCallback();
    Close();
}

void UIPanelPopupTerms::Close()
{
    OkBtnCallback = CancelBtnCallback = nullptr;
    UiManager::Instance()->CloseUiPanelGameObj(object(), {.cleanSelectObj = true});
}

} // namespace quillhaven
