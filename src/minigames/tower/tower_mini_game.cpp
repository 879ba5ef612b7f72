/*
 * Links the tower's rules to the panel and keeps the time. Reset takes time and lives from the
 * panel, and StartGame brings the first block and starts the clock. The controller's reports are
 * passed on to the panel, and GameOver tells it the reason before EndGame closes the play.
 */
#include "minigames/tower/tower_mini_game.h"

#include "engine/world.h"
#include "minigames/tower/tower_controller.h"

namespace quillhaven
{

const LayoutClasses towerMiniGameClass{classOf<TowerMiniGame>};

void TowerMiniGame::on_create()
{
    gTowerController = object().get<TowerController>();
}

void TowerMiniGame::Reset()
{
    gRunTime = gTowerUI->GameTime();
    gTowerController->Init(gTowerUI->Life());
}

void TowerMiniGame::StartGame()
{
    gTowerController->StartGame();
    start(CoRunTime());
}

Sequence TowerMiniGame::CoRunTime()
{
    while (gRunTime > 0)
    {
        co_await nextFrame();
        gRunTime -= float(Time::frame);
        gTowerUI->UpdateTime(gRunTime);
    }
    gTowerController->GameOver(UIPanelTowerMiniGame::TIME_OVER);
}

void TowerMiniGame::GameScore(int score)
{
    gTowerUI->UpdateScore(score);
}

void TowerMiniGame::NextTutorial()
{
    gTowerUI->TutorialText(false);
}

void TowerMiniGame::SubLifeBillBoard(vec3 place)
{
    gTowerUI->SubLifeBillBoard(place);
}

void TowerMiniGame::GameOver(UIPanelTowerMiniGame::eGameOverType type)
{
    gTowerUI->SetGameOverType(type);
    EndGame();
}

void TowerMiniGame::EndGame()
{
    // Stops the clock too, so time cannot run out after the last life is lost.
    stopSequences();
    gTowerUI->GameOver();
}

void TowerMiniGame::ExitBtnClick()
{
    MiniGameBase::ExitBtnClick();
    gTowerController->ExitBtnClick();
}

} // namespace quillhaven
