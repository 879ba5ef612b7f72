// Screens to which nothing in the game leads.
#include "account/terms_popup.h"
#include "account/tracking_popup.h"
#include "devtools/developer_page.h"
#include "events/gifts/ui_popup_daily.h"
#include "services/device/ui_panel_android_permission.h"
#include "services/device/ui_panel_video.h"
#include "services/options/language_popup.h"
#include "services/ui_panel_reward_bridge.h"
#include "shops/ui_panel_two_btn_texture_popup.h"

namespace quillhaven
{

namespace
{

template <e_UiPanel screen>
void OpenByNumber()
{
    UiManager::Instance()->GetUIPanelGameObjectActive(screen);
}

void AskWithPictures()
{
    OpenScreen<UIPanelTwoBtnTexturePopup>()->StartUIPanelTwoBtnTexturePopup("Bake?", "It needs these.",
                                                                            {{1, 3}, {2, 1}}, 0);
}

void ExplainTracking()
{
    OpenScreen<UIPanelPopupATT>()->StartPopupBtn("May we?", "Your phone will ask whether the game may know you again.",
                                                 "Go on");
}

} // namespace

const DeveloperTools unopenedScreens{
    {"The ocean", OpenByNumber<e_UiPanel_OceanAdventure>},
    {"The brick tower", OpenByNumber<e_UiPanel_TowerBuilding>},
    {"Other gifts of the day", [] { OpenScreen<UIPopupDaily>()->StartPopupDailyCash(); }},
    {"Ask with pictures", AskWithPictures},
    {"The terms one by one", [] { OpenScreen<UIPanelPopupTerms>()->StartTermsPopup(); }},
    {"Before the phone asks", ExplainTracking},
    {"A partner's points", [] { OpenScreen<UIPanelRewardBridge>()->StartPopupRewardBridge(); }},
    {"Points for newcomers", [] { OpenScreen<UIPanelRewardBridge>()->StartPopupGuideRewardBridge(); }},
    {"A missing permission", [] { UIPanelAndroidPermission::Get(); }},
    {"Two languages", [] { OpenScreen<UIPanelPopupLanguage>()->StartUIPanelPopupLanguage(); }},
    {"How the town was founded", [] { OpenScreen<UIPanelVideo>()->StartVideo(); }},
};

} // namespace quillhaven
