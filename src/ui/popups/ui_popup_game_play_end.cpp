/*
 * Ties the popup's layout to its class: one button confirms, while the stay button and a touch on
 * the cover both lead to ExitBtnClick.
 */
#include "ui/popups/ui_popup_game_play_end.h"

#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIPopupGamePlayEndScript> popupGamePlayEndScreen{
    e_UiPanel_PopupGamePlayEnd, "UIPanelClosePopup", {.rise = 5100, .z = -5000}};

void UIPopupGamePlayEndScript::describe(Class<UIPopupGamePlayEndScript> c)
{
    using T = UIPopupGamePlayEndScript;
    c.fields<&T::heroModelFrame, &T::bubble, &T::confirmButton, &T::ContLabel>();
    c.click("confirmButton", &T::PopupConfirm).click("stayButton", &T::ExitBtnClick);
    c.click("Cover", &T::ExitBtnClick);
}

} // namespace quillhaven
