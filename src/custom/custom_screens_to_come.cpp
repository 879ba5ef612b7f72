// Screens that are still to come. Whoever makes one lists it beside its class.
#include "custom/ui_panel_char_customize.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const ScreensToCome customScreensToCome{
    {e_UiPanel_CustomBuy, "UIPanelCustomBuy"},
    {e_UiPanel_CustomSell, "UIPanelCustomSell"},
    {e_UiPanel_CustomGenderBuy, "UIPanelGenderBuy"},
};

// Others call them already.
const GameScreen<UIPanelCharCustomize> charCustomizeScreen{
    e_UiPanel_CharCustomize, "UIPanelCharCustomize", {.z = -500}};

} // namespace quillhaven
