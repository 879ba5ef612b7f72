/*
 * Plays the farewell that ends a demonstration, then quits. Run_endgame covers the town, waits a
 * second and opens the panel, which hides its title and button, places two figures off to the side
 * and starts SayGoodbye. That sequence runs on fixed waits and shows the exit button last; the
 * button leads to RestartGame.
 */
#include "devtools/exit/ui_panel_start_end_game_ani.h"

#include "core/app_services.h"
#include "core/state_manager.h"
#include "custom/costumes.h"
#include "devtools/developer_page.h"
#include "engine/ui/tween.h"
#include "heroes/character_models.h"
#include "heroes/hero_widgets.h"
#include "net/app_client_manager.h"
#include "quests/levels/level_up_manager.h"
#include "town/people/char_ani_controller.h"
#include "town/people/character_script.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_game_play_end.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelStartEndGameAniScript> endGameAniScreen{
    e_UiPanel_EndPopupGameAni, "UIPanelEndPopup", {.z = -2500}};
const DeveloperTools demonstration{
    {"End a demonstration", [] { OpenScreen<UIPopupGamePlayEndScript>()->ZazevPlayEndPopup(true); }}};

void LevelUpManager::Run_endgame()
{
    start(ActiveEndGame());
}

Sequence LevelUpManager::ActiveEndGame()
{
    // Held until this sequence ends, which is after the panel has opened, so the town stays
    // covered during the wait.
    const Hold covered = StateManager::Instance()->CoverTown();
    co_await seconds(1);
    OpenScreen<UIPanelStartEndGameAniScript>()->StartUIPanelEndPopupStartAni();
}

void UIPanelStartEndGameAniScript::describe(Class<UIPanelStartEndGameAniScript> c)
{
    using T = UIPanelStartEndGameAniScript;
    c.fields<&T::startGroup, &T::stageStartCharGroup, &T::stageStartPosition, &T::popup_end_title, &T::exitBtn>();
    c.click("exitBtn", &T::RestartGame);
}

void UIPanelStartEndGameAniScript::StartUIPanelEndPopupStartAni()
{
    constexpr int setOut = 12;
    HVSoundManager::Instance()->StartSound(setOut);
    startGroup->setActive(true);
    popup_end_title->setActive(false);
    exitBtn->setActive(false);
    Gather();
    start(SayGoodbye());
}

void UIPanelStartEndGameAniScript::Gather()
{
    // The walk is just a clip; what carries the figures along is the group, which SayGoodbye
    // slides from x = 1200 to -150.
    stageStartCharGroup->setPosition({1200, 0, 0});
    Enter("First", GetCharacterPrefabByCharIndex(PlayerCharacter));
    Enter("Second", GetCharacterPrefabByModelName(princess));
    Act("Walk", 2, true);
}

void UIPanelStartEndGameAniScript::Enter(const char* place, const LayoutPtr& person)
{
    // A figure that can't be shown leaves its place empty, and the scene goes on without it.
    const auto figure = ShowFigure(stageStartPosition->child(place), person);
    if (!figure)
        return;
    figure->setAngles({0, 90, 0}); // along its way
    if (const auto hands = figure->get<CharacterScript>())
        hands->EnableWeapon(false);
    // The result is not used here, but Act and SayGoodbye find the figures by this controller.
    ControllerOf(*figure);
}

void UIPanelStartEndGameAniScript::Act(const char* clip, float speed, bool again)
{
    for (const auto& person : stageStartPosition->getBelow<CharAniController>())
        person->CharAniStartByCharIndex(PlayerCharacter, "None", clip, again, speed);
}

// The slide starts at 2 seconds and takes 2, and the wait after it has the same length, so the
// figures turn once they have arrived. The title follows at 6 seconds and the exit button at 9;
// changing one wait moves what comes after it.
Sequence UIPanelStartEndGameAniScript::SayGoodbye()
{
    co_await seconds(2);
    PositionTween::begin(*stageStartCharGroup, 2, {-150, 0, 0});
    co_await seconds(2);
    for (const auto& person : stageStartPosition->getBelow<CharAniController>())
        person->object().setAngles({0, 180, 0}); // looks at the player
    Act("Thanks", 1, false);
    co_await seconds(1);
    Act("Hello", 1, false);
    co_await seconds(1);
    popup_end_title->setActive(true);
    co_await seconds(3);
    exitBtn->setActive(true);
}

void UIPanelStartEndGameAniScript::RestartGame()
{
    Close();
    // After a demonstration the local data goes, so the next player starts anew. This has to
    // happen before the app closes.
    if (AppClientManager::Instance()->isZazev)
        UserDataManager::Instance()->DeleteLocalUserData();
    CloseApp(true);
}

} // namespace quillhaven
