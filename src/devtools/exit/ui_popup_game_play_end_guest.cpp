// Who asks whether the player leaves, and what follows.
#include "core/app_services.h"
#include "devtools/exit/ui_panel_start_end_game_ani.h"
#include "heroes/character_models.h"
#include "heroes/hero_widgets.h"
#include "net/app_client_manager.h"
#include "quests/levels/level_up_manager.h"
#include "town/people/char_ani_controller.h"
#include "town/people/character_script.h"
#include "ui/localization_manager.h"
#include "ui/popups/ui_popup_game_play_end.h"
#include "ui/sound_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

void UIPopupGamePlayEndScript::ZazevPlayEndPopup(bool isDemonstration)
{
    constexpr int herald = 1002, farewell = 465;
    // Kept for PopupConfirm, which runs later, when the player agrees.
    endsDemonstration = isDemonstration;
    UiManager::Instance()->DisableLoadingActiveUI();
    // Switched on before the figure is looked for, so the player can confirm even if there is
    // none. In that case the method stops early, without bubble, text or sound.
    confirmButton->setActive(true);
    const auto heroModel = ShowFigure(heroModelFrame, GetCharacterPrefabByModelName(princess));
    bubble->setActive(bool(heroModel));
    if (!heroModel)
        return;
    ContLabel->text = Text(732);
    heroModel->setAngles({0, 180, 0}); // looks at the player
    if (const auto hands = heroModel->get<CharacterScript>())
        hands->EnableWeapon(false);
    HVSoundManager::Instance()->StartSound(farewell);
    ControllerOf(*heroModel).CharAniStartByCharIndex(herald, "None", "Hello", true, 1);
}

void UIPopupGamePlayEndScript::PopupConfirm()
{
    ExitBtnClick();
    // Or-ed in, so a popup opened without the flag does not clear one that is already set. Once
    // set, it leads to the farewell, whose exit button also deletes the local user data.
    AppClientManager::Instance()->isZazev |= endsDemonstration;
    if (AppClientManager::Instance()->isZazev)
        LevelUpManager::Instance()->Run_endgame(); // which quits
    else
        CloseApp(true);
}

} // namespace quillhaven
