#include "heroes/hero_choice_popup.h"

#include "core/lessons.h"
#include "tutorial/tutorial_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

bool HeroChoicePopup::Take(e_UiPanel list)
{
    PlayClick();
    if (!TutorialManager::Instance()->TutorialPassByValue("PopupOk"_lesson))
        return false;
    UiManager::Instance()->CloseUiPanelGameObj(object());
    if (const auto popup = FindOpenPanel(list))
        UiManager::Instance()->CloseUiPanelGameObj(*popup);
    return true;
}

} // namespace quillhaven
