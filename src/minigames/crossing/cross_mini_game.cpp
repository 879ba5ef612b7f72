/*
 * Runs a play of the crossing game and joins road, player, camera and panel. Reset and StartUI
 * prepare it, StartGame sets the clock and the camera going, and EndGame or Rebirth stop them
 * again before the panel takes over. `gIsGameOver` holds back the clock and the player's input,
 * while the road, the player and the camera are still stepped in each update.
 */
#include "minigames/crossing/cross_mini_game.h"

#include "core/game_res_manager.h"
#include "engine/layout.h"
#include "engine/world.h"
#include "minigames/crossing/cross_camera.h"
#include "minigames/crossing/cross_map_tile_controller.h"
#include "minigames/crossing/ui_panel_cross_mini_game.h"

namespace quillhaven
{

const LayoutClasses crossMiniGameClass{classOf<CrossMiniGame>};

void CrossMiniGame::describe(Class<CrossMiniGame> c)
{
    using T = CrossMiniGame;
    c.fields<&T::gMapTileController, &T::gCrossCamera, &T::gWaterDeadParticle>();
}

void CrossMiniGame::Reset()
{
    // True until StartGame, so that neither touches nor the clock count while the play is being
    // prepared.
    gIsGameOver = true;
    gRunTime = gCrossUI->GameTime();
}

void CrossMiniGame::StartUI()
{
    MiniGameBase::StartUI();
    gWaterDeadParticle->setActive(false);
    gMapTileController->SetGameStart(gCrossUI->IsDoubleClover(), IsTutorial);
    const auto model =
        GameResManager::Instance()->LoadObjectAssetBundle_Sub(e_ResourceType::MINIGAME, "Cross", "Player");
    // Made below the camera's object, so the player shifts on the screen together with it.
    gPlayer = instantiate(model, Ref<Object>(gCrossCamera->object()))->get<CrossPlayerChracter>();
    gPlayer->MakeChar(this);
    gCrossCamera->Reset(gPlayer);
}

void CrossMiniGame::StartGame()
{
    MiniGameBase::StartGame();
    gIsGameOver = false;
    gCrossCamera->GameStart();
}

// Traffic goes on whether somebody plays or not.
void CrossMiniGame::on_update()
{
    if (!gPlayer)
        return;
    const float time = float(Time::frame);
    // The order matters: rafts move before the player is stepped, the camera then follows the
    // player's new place, and rows are taken away by the camera's new place. Traffic therefore
    // still uses the camera's x from the update before.
    gMapTileController->Travel(time, gCrossCamera->Place().x);
    gPlayer->Step(time);
    gCrossCamera->Step(time);
    // With the view at z 20, rows below z 6 are taken away.
    gMapTileController->RetrieveBehind(gCrossCamera->Place().z - CrossCamera::behind);
    if (gIsGameOver)
        return;
    gCrossUI->UpdateTime(gRunTime);
    gRunTime -= float(Time::frame);
    if (gRunTime < 0)
        gPlayer->TimeOver();
}

void CrossMiniGame::Stop()
{
    // Ends clock, input and the drift of the camera; on_update keeps traffic and player going.
    gIsGameOver = true;
    gCrossCamera->GameOver();
}

void CrossMiniGame::EndGame()
{
    Stop();
    MiniGameBase::EndGame();
    later(0.5, callOf(gCrossUI, &UIPanelCrossMiniGame::GameOver));
}

void CrossMiniGame::Rebirth()
{
    // Stops as EndGame does but leaves out the base class's EndGame, and the panel is asked to
    // fade in instead of showing the end.
    Stop();
    later(0.5, callOf(gCrossUI, &UIPanelCrossMiniGame::StartFadeIn));
}

void CrossMiniGame::ExitBtnClick()
{
    MiniGameBase::ExitBtnClick();
    // Stops a quake that may still run.
    gCrossCamera->ExitGame();
    if (gPlayer)
        gPlayer->object().destroy();
    gMapTileController->ExitGame();
}

// --- What the player does

void CrossMiniGame::CharJumpReady()
{
    // Input before StartGame or after Stop is dropped, not kept for later.
    if (!gIsGameOver)
        gPlayer->JumpReady();
}

void CrossMiniGame::JumpAction(CrossPlayerChracter::eCharJumpDir dir)
{
    if (!gIsGameOver)
        gPlayer->JumpAction(dir);
}

void CrossMiniGame::GameScore(int score)
{
    MiniGameBase::GameScore(score);
    gCrossUI->UpdateScore(score);
    if (IsTutorial)
        IsTutorial = gCrossUI->TutorialText(false);
}

void CrossMiniGame::AddClover(const Object& clover, bool isDouble)
{
    // The world position, because the clover's own position is relative to its row.
    gCrossUI->CloverAcquire(clover.worldPosition(), isDouble);
}

void CrossMiniGame::SetGameOverType(eCrossDeadType deadType)
{
    gCrossUI->SetGameOverType(deadType);
}

void CrossMiniGame::WaterDeadParticle(vec3 place)
{
    gWaterDeadParticle->setPosition(place);
    gWaterDeadParticle->setActive(true);
    // The splash is captured by itself, so the delayed call doesn't reach through this component.
    later(2, [splash = gWaterDeadParticle] { splash->setActive(false); });
}

} // namespace quillhaven
