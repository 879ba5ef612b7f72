// The screens for developers.
#pragma once

#include "devtools/input_conv_cheat.h"
#include "devtools/screen_shot_script.h"
#include "devtools/ui_level_up_cheat.h"
#include "ui/screen_list.h"

namespace quillhaven
{

// A row pairs a screen's number with its layout; the level-up row alone also names the class that
// belongs to it.
inline constexpr ScreenRow developerScreens[] = {
    {e_UiPanel_ConvTest, "UIPanelConvTest"},
    {e_UiPanel_LevelUpCheat, "UIPanelLevelUpCheat", classOf<UILevelUpCheat>},
    {e_UiPanel_ChatTest, "UIPanelChat"},
};

// These two classes have no row above.
inline constexpr ClassOf developerClasses[] = {classOf<InputConvCheat>, classOf<ScreenShotScript>};

} // namespace quillhaven
