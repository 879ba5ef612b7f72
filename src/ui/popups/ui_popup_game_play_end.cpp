#include "ui/popups/ui_popup_game_play_end.h"

#include "core/app_services.h"
#include "ui/localization_manager.h"
#include "ui/popups/popup_motion.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIPopupGamePlayEndScript> popupGamePlayEndScreen{
    e_UiPanel_PopupGamePlayEnd, "UIPanelClosePopup", {.rise = 5100, .z = -5000}};

void UIPopupGamePlayEndScript::describe(Class<UIPopupGamePlayEndScript> c)
{
    using T = UIPopupGamePlayEndScript;
    c.field<&T::ContLabel>();
    c.click("confirmButton", &T::PopupConfirm).click("stayButton", &T::ExitBtnClick).click("Cover", &T::ExitBtnClick);
}

void UIPopupGamePlayEndScript::ZazevPlayEndPopup()
{
    object().get<PopupMotion>()->Open();
    ContLabel->text = Text(732);
}

void UIPopupGamePlayEndScript::PopupConfirm()
{
    ExitBtnClick();
    CloseApp(true);
}

} // namespace quillhaven
