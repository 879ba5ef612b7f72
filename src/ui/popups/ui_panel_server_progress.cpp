/*
 * Counts the waits that overlap and closes the panel when none is left.
 */
#include "ui/popups/ui_panel_server_progress.h"

#include "ui/screen_list.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelServerProgress> serverProgressScreen{e_UiPanel_ServerProgress, "UIPanelServerProgress"};

void UIPanelServerProgress::CloseUIPanelServerProgress()
{
    // After two starts the first close leaves 1 and the panel stays. A close without a start also
    // closes it, and ClosePanel sets the count back to 0.
    if (--retainCount <= 0)
        ClosePanel();
}

void UIPanelServerProgress::ClosePanel()
{
    retainCount = 0;
    UiManager::Instance()->CloseUiPanelGameObj(object());
}

void UIPanelServerProgress::AndroidBackBtnClick()
{
    if (retainCount == 0) // nobody gets past a wait
        ClosePanel();
}

} // namespace quillhaven
