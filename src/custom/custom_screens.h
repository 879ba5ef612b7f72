// The screens in which the player dresses up.
#pragma once

#include "custom/ui_panel_char_customize.h"
#include "custom/ui_panel_create_char.h"
#include "ui/screen_list.h"

namespace quillhaven
{

// Pairs each dressing-up screen with its name, two of them also with the class that runs them.
// custom_screens_to_come.cpp gives the wardrobe the same z of -500.
inline constexpr ScreenRow customScreens[] = {
    {e_UiPanel_CreateChar, "UIPanelCreateChar", classOf<UIPanelCreateChar>},
    {e_UiPanel_CharCustomize, "UIPanelCharCustomize", classOf<UIPanelCharCustomize>, {.z = -500}},
    {e_UiPanel_CustomBuy, "UIPanelCustomBuy"},
    {e_UiPanel_CustomSell, "UIPanelCustomSell"},
    {e_UiPanel_CustomGenderBuy, "UIPanelGenderBuy"},
};

} // namespace quillhaven
