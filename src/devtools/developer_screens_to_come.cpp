// Screens that are still to come. Whoever makes one lists it beside its class.
#include "devtools/ui_level_up_cheat.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const ScreensToCome developerScreensToCome{
    {e_UiPanel_ConvTest, "UIPanelConvTest"},
    {e_UiPanel_ChatTest, "UIPanelChat"},
};

// Others call them already.
const GameScreen<UILevelUpCheat> levelUpCheatScreen{e_UiPanel_LevelUpCheat, "UIPanelLevelUpCheat"};

} // namespace quillhaven
