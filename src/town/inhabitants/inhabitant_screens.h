// The screens of the people in the town.
#pragma once

#include "town/inhabitants/ui_panel_popup_field_char.h"
#include "ui/screen_list.h"

namespace quillhaven
{

inline constexpr ScreenRow inhabitantScreens[] = {
    {e_UiPanel_VipCharHelp, "UIPanelCharHelp"},
    {e_UiPanel_CharLevelUpPopup, "UIPanelCharLevelUpPopup"},
    {e_UiPanel_PopupFieldChar, "UIPanelPopupFieldChar", classOf<UIPanelPopupFieldChar>},
};

} // namespace quillhaven
