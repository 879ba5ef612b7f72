/*
 * Closes a screen through its PopupMotion when the root object has one, and otherwise hands the
 * object straight to UiManager.
 */
#include "ui/ui_panel_interface.h"

#include "ui/popups/popup_motion.h"
#include "ui/sound_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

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
