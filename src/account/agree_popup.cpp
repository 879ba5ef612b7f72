/*
 * Fills the agreement popup with its texts and records the player's consent. StartPopupAgree sets
 * the labels, and the buttons do the rest. The link button opens the agreement page from the
 * settings and leaves the popup standing, while the agree button stores TermsAgree and closes it.
 * Either callback may be left empty.
 */
#include "account/agree_popup.h"

#include "core/analytics.h"
#include "core/app_services.h"
#include "engine/json.h"
#include "engine/preferences.h"
#include "net/settings.h"
#include "ui/localization_manager.h"
#include "ui/popups/popup_motion.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIPanelPopupAgree> popupAgreeScreen{e_UiPanel_PopupAgree, "UIPanelPopupAgree", {.rise = 5100}};

void UIPanelPopupAgree::describe(Class<UIPanelPopupAgree> c)
{
    using T = UIPanelPopupAgree;
    c.fields<&T::titleLabel, &T::descLabel, &T::urlLinkBtnLabel, &T::agreeBtnLabel>();
    c.click("urlLinkBtn", &T::UrlLinkBtnClick).click("agreeBtn", &T::AgreeBtnClick);
}

void UIPanelPopupAgree::StartPopupAgree(bool useLabelTable)
{
    SendAllAnalyticsCustomEvent("Agree_Popup_Open", {}, false);

    // With the table, the index finds the text and the built-in strings go unused. Without it,
    // ByLanguage gets both strings and an index such as 1309 plays no part.
    const auto show = [=](Label& label, int index, const char* korean, const char* english) {
        label.text = useLabelTable ? Text(index) : ByLanguage(korean, english);
    };
    show(*titleLabel, 1309, "중요한 정보!", "Important information!");
    show(*descLabel, 1310, "동의를 선택하면 이용 약관 및 개인정보 취급방침에 동의하게 됩니다.",
         "If you choose to accept, you agree to the Terms of Use and Privacy Policy.");
    show(*urlLinkBtnLabel, 928, "이용 약관", "Terms of Use");
    show(*agreeBtnLabel, 1311, "동의", "Agree");
}

void UIPanelPopupAgree::UrlLinkBtnClick()
{
    if (urlLinkBtnCallback)
        urlLinkBtnCallback();
    OpenURL(readSettings(packageFiles()).agreementPage);
}

void UIPanelPopupAgree::AgreeBtnClick()
{
    SendAllAnalyticsCustomEvent("Agree_Popup_Ok", {}, false);
    // The callback runs before TermsAgree is stored, so it can't count on finding the new value
    // there.
    if (agreeBtnCallback)
        agreeBtnCallback();
    preferences().set("TermsAgree", 1);
    object().get<PopupMotion>()->Close();
}

} // namespace quillhaven
