// What only phones and partners open.
#include "account/terms_popup.h"
#include "account/tracking_popup.h"
#include "devtools/developer_page.h"
#include "services/device/ui_panel_android_permission.h"
#include "services/device/ui_panel_video.h"
#include "services/options/language_popup.h"
#include "services/ui_panel_reward_bridge.h"

namespace quillhaven
{

namespace
{

// The wording is given here, so the popup can be seen without waiting for the phone's own
// question.
void ExplainTracking()
{
    OpenScreen<UIPanelPopupATT>()->StartPopupBtn("May we?", "Your phone will ask whether the game may know you again.",
                                                 "Go on");
}

} // namespace

// Two entries share UIPanelRewardBridge and differ only in the method that starts it, so a change
// to that screen has to be tried with both. The permission screen is brought up by Get alone and
// needs no start call.
const UnopenedScreens unopenedServices{
    {"The terms one by one", [] { OpenScreen<UIPanelPopupTerms>()->StartTermsPopup(); }},
    {"Before the phone asks", ExplainTracking},
    {"A partner's points", [] { OpenScreen<UIPanelRewardBridge>()->StartPopupRewardBridge(); }},
    {"Points for newcomers", [] { OpenScreen<UIPanelRewardBridge>()->StartPopupGuideRewardBridge(); }},
    {"A missing permission", [] { UIPanelAndroidPermission::Get(); }},
    {"Two languages", [] { OpenScreen<UIPanelPopupLanguage>()->StartUIPanelPopupLanguage(); }},
    {"How the town was founded", [] { OpenScreen<UIPanelVideo>()->StartVideo(); }},
};

} // namespace quillhaven
