// Screens that are still to come. Whoever makes one lists it beside its class.
#include "minigames/ui_panel_tower_game.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const ScreensToCome miniGameScreensToCome{
    {e_UiPanel_TowerBuilding, "UIPanelTowerBuilding"},   {e_UiPanel_TowerGameRanking, "UIPanelTowerGameRanking"},
    {e_UiPanel_CrossMiniGame, "UIPanelCrossMiniGame"},   {e_UiPanel_MiniGameResult, "UIPanelMinigameResult"},
    {e_UiPanel_BinaryMiniGame, "UIPanelBinaryMiniGame"}, {e_UiPanel_MiniGameResult2, "UIPanelMinigameResult2"},
    {e_UiPanel_RunnerMiniGame, "UIPanelRunnerMiniGame"}, {e_UiPanel_SandwichMiniGame, "UIPanelSandwichMiniGame"},
    {e_UiPanel_TailCatch, "UIPanelTalecatchMinigame"},   {e_UiPanel_MatchingMiniGame, "UIPanelMatchingMiniGame"},
};

// Others call them already.
const GameScreen<UIPanelTowerGame> towerGameScreen{e_UiPanel_TowerGame, "UIPanelTowerGame"};

} // namespace quillhaven
