#include "ui/popups/ui_popup_game_play_end.h"

#include "core/app_services.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

void UIPopupGamePlayEndScript::describe(Class<UIPopupGamePlayEndScript> c)
{
    using T = UIPopupGamePlayEndScript;
    c.field("ContLabel", &T::ContLabel);
    c.click("confirmButton", &T::PopupConfirm).click("blockObj", &T::PopupClose);
}

void UIPopupGamePlayEndScript::ZazevPlayEndPopup()
{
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
    UiManager::Instance()->CloseUiPanelGameObj(object());
}

} // namespace quillhaven
