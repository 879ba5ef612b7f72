// Screens that are still to come. Whoever makes one lists it beside its class.
#include "ui/screen_list.h"

namespace quillhaven
{

const ScreensToCome dungeonScreensToCome{
    {e_UiPanel_Potal, "UIPanelPotal"},
    {e_UiPanel_DGReadyPopup, "UIPanelDGReadyPopup"},
    {e_UiPanel_DGPlayingPopup, "UIPanelDGPlayingPopup"},
    {e_UiPanel_DGFail, "UIPanelDGFail"},
    {e_UiPanel_PotalBoardMain, "UIPanelPotalBoardMain"},
    {e_UiPanel_PotalBoardGiveup, "UIPanelPotalBoardGiveup"},
    {e_UiPanel_DgShotcut, "UIPanelDgShotcut"},
};

} // namespace quillhaven
