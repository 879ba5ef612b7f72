// Screens that are still to come. Whoever makes one lists it beside its class.
#include "ui/screen_list.h"

namespace quillhaven
{

const ScreensToCome miniGameScreensToCome{
    {e_UiPanel_MiniGameResult, "UIPanelMinigameResult"},
    {e_UiPanel_MiniGameResult2, "UIPanelMinigameResult2"},
};

} // namespace quillhaven
