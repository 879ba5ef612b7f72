#include "ui/popups/ui_popup_game_play_end.h"

#include "core/app_services.h"
#include "ui/localization_manager.h"
#include "ui/popups/popup_motion.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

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
