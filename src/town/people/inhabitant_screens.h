// The screens of the people in the town.
#pragma once

#include "town/people/ui_panel_char_help_script.h"
#include "town/people/ui_panel_char_level_up_popup.h"
#include "town/people/ui_panel_popup_field_char.h"
#include "ui/screen_list.h"

namespace quillhaven
{

inline constexpr ScreenRow inhabitantScreens[] = {
    {e_UiPanel_VipCharHelp, "UIPanelCharHelp", classOf<UIPanelCharHelpScript>},
    {e_UiPanel_CharLevelUpPopup, "UIPanelCharLevelUpPopup", classOf<UIPanelCharLevelUpPopup>, {.z = -1000}},
    {e_UiPanel_PopupFieldChar, "UIPanelPopupFieldChar", classOf<UIPanelPopupFieldChar>},
};

} // namespace quillhaven
