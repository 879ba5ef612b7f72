// Popups and effects of the UI that nothing in the game asks for.
#include "devtools/developer_page.h"
#include "ui/camera_transition_manager.h"
#include "ui/popups/hv_sprite_popup.h"
#include "ui/popups/popup_new.h"
#include "ui/popups/ui_panel_popup_alert3.h"
#include "ui/popups/ui_panel_server_progress.h"
#include "ui/ui_main.h"

namespace quillhaven
{

namespace
{

// The popup takes its texts as numbers here, not as strings.
void TellByNumbers()
{
    constexpr int friendsCode = 1690, isUnknown = 1691, ok = 89;
    UIPanelPopupAlert3::Get()->StartUI(friendsCode, isUnknown, ok, true);
}

void WaitForAWhile()
{
    // Nothing else would end this wait, so the screen closes itself: the delayed call is placed on
    // the screen and bound to its own closing method.
    const auto wait = OpenScreen<UIPanelServerProgress>();
    wait->StartUIPanelServerProgress();
    wait->later(2, callOf(wait.get(), &UIPanelServerProgress::CloseUIPanelServerProgress));
}

void ChooseTown()
{
    // The name and the level of the other town are samples, so no second account is needed to see
    // the choice.
    OpenScreen<UIPanelHVPopupNewScript>()->StartHVPopupNewScriptFacebook("Switch", "Keep", "Play the other town?",
                                                                         "Mina", 27);
}

void AskAboutCow()
{
    OpenScreen<UIPanelHVSpritePopupScript>()->StartHVSpritePopup("Take it?", "A cow", "cow");
}

void CoverTheView()
{
    CameraTransitionManager::Instance()->StartTransition(eTransitionType::QUAD, 0.5, 0.5, 0.2f);
}

// Unlike its neighbours this opens no screen; it asks the main UI that is already there.
void KeepPicture()
{
    UiManager::Instance()->GetUiMainScript()->MakeScreenShot();
}

} // namespace

// Each entry pairs the words on the list with a function without arguments, so samples must be
// fixed inside the functions.
const UnopenedScreens unopenedPopups{
    {"Tell by numbers", TellByNumbers}, {"Wait for a while", WaitForAWhile}, {"Choose between towns", ChooseTown},
    {"Ask about a cow", AskAboutCow},   {"Cover the view", CoverTheView},    {"Keep a picture", KeepPicture},
};

} // namespace quillhaven
