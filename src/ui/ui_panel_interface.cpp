#include "ui/ui_panel_interface.h"

#include "engine/classes.h"
#include "ui/popups/popup_motion.h"
#include "ui/sound_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

// Where a lesson may hold the player, the screen asks it, see GuidedScreen.
const AlwaysFree closings{static_cast<void (Component::*)()>(&HVUIPanelInterface::ExitBtnClick),
                          static_cast<void (Component::*)()>(&HVUIPanelInterface::AndroidBackBtnClick)};

void HVUIPanelInterface::ExitBtnClick()
{
    PlayClick();
    Close();
}

void HVUIPanelInterface::Close()
{
    if (const auto motion = object().get<PopupMotion>())
        motion->Close();
    else
        UiManager::Instance()->CloseUiPanelGameObj(object());
}

} // namespace quillhaven
