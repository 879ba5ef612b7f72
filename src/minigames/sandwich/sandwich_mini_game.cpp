#include "minigames/sandwich/sandwich_mini_game.h"

#include "minigames/playable_games.h"

namespace quillhaven
{

const GameScreen<UIPanelSandwichMiniGame> sandwichScreen{e_UiPanel_SandwichMiniGame, "UIPanelSandwichMiniGame"};
const PlayableGames sandwichStand{{eMiniGameType::SANDWICH, StartPlay<UIPanelSandwichMiniGame>}};
const LayoutClasses sandwichMiniGameClass{classOf<SandwichMiniGame>};

void UIPanelSandwichMiniGame::describe(Class<UIPanelSandwichMiniGame> c)
{
    c.base<MinutePlay>();
}

void SandwichMiniGame::describe(Class<SandwichMiniGame> c)
{
    c.fields<&SandwichMiniGame::gSandwichController>();
}

void SandwichMiniGame::StartUI()
{
    MiniGameBase::StartUI();
    gSandwichController->StartGame(*this);
}

void SandwichMiniGame::GameScore(int points)
{
    object().getAbove<UIPanelSandwichMiniGame>()->UpdateScore(points);
}

void SandwichMiniGame::EndGame()
{
    gSandwichController->stopSequences();
    gSandwichController->Open(false);
}

void SandwichMiniGame::ExitBtnClick()
{
    MiniGameBase::ExitBtnClick();
    gSandwichController->ExitBtnClick();
}

} // namespace quillhaven
