#include "minigames/runner/runner_mini_game.h"

#include "minigames/playable_games.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelRunnerMiniGame> runnerScreen{e_UiPanel_RunnerMiniGame, "UIPanelRunnerMiniGame"};
const PlayableGames countryRun{{eMiniGameType::RUNNER, StartPlay<UIPanelRunnerMiniGame>}};
const LayoutClasses runnerMiniGameClass{classOf<RunnerMiniGame>};

void UIPanelRunnerMiniGame::describe(Class<UIPanelRunnerMiniGame> c)
{
    c.base<MinutePlay>();
}

void RunnerMiniGame::describe(Class<RunnerMiniGame> c)
{
    c.fields<&RunnerMiniGame::gRunnerController>();
}

void RunnerMiniGame::StartUI()
{
    MiniGameBase::StartUI();
    gRunnerController->Init(*this);
}

void RunnerMiniGame::Stumble()
{
    constexpr int thud = 448, ohNo = 1547;
    HVSoundManager::Instance()->StartSound(thud);
    gRunnerController->gRunnerPlayer->Fall();
    Screen()->GameOver(ohNo);
}

void RunnerMiniGame::ExitBtnClick()
{
    MiniGameBase::ExitBtnClick();
    gRunnerController->ExitBtnClick();
}

} // namespace quillhaven
