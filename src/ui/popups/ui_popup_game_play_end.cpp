#include "ui/popups/ui_popup_game_play_end.h"

#include "core/app_services.h"
#include "ui/localization_manager.h"
#include "ui/popups/popup_motion.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const GameScreen<UIPopupGamePlayEndScript> popupGamePlayEndScreen{
    e_UiPanel_PopupGamePlayEnd, "UIPanelClosePopup", {.rise = 5100, .z = -5000}};

void UIPopupGamePlayEndScript::describe(Class<UIPopupGamePlayEndScript> c)
{
    using T = UIPopupGamePlayEndScript;
    c.field("ContLabel", &T::ContLabel);
    c.click("confirmButton", &T::PopupConfirm).click("stayButton", &T::PopupClose).click("Cover", &T::PopupClose);
}

void UIPopupGamePlayEndScript::ZazevPlayEndPopup()
{
    object().get<PopupMotion>()->Open();
    ContLabel->text = Text(732);
}

void UIPopupGamePlayEndScript::PopupConfirm()
{
    PopupClose();
    CloseApp(true);
}

void UIPopupGamePlayEndScript::PopupClose()
{
    HVSoundManager::Instance()->StartSound(2);
    object().get<PopupMotion>()->Close();
}

} // namespace quillhaven
