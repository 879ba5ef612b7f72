// A play on the tower: its blocks, and the time.
#pragma once

#include "minigames/mini_game_base.h"
#include "minigames/tower/ui_panel_tower_mini_game.h"

namespace quillhaven
{

class TowerController;

class TowerMiniGame : public MiniGameBase
{
public:
    // Must be called before Reset, which reads the time and lives from the panel.
    void SetUI(const Ref<UIPanelTowerMiniGame>& ui) { gTowerUI = ui; }
    const Ref<UIPanelTowerMiniGame>& Screen() const { return gTowerUI; }
    // Found by on_create on the same object; the panel sends its presses there directly.
    const Ref<TowerController>& Controller() const { return gTowerController; }

    bool IsDoubleClover() const { return gIsDoubleClover; }
    // The panel clears it as a play begins and sets it when the item's star arrives.
    void SetDoubleClover(bool isDouble) { gIsDoubleClover = isDouble; }

    void Reset() override;
    void StartGame() override;
    void EndGame() override;
    void GameScore(int score) override;
    void ExitBtnClick() override;

    // The tower tells
    void NextTutorial();
    void SubLifeBillBoard(vec3 place);
    // Gives the panel the reason first, then stops the clock through EndGame.
    void GameOver(UIPanelTowerMiniGame::eGameOverType);

    void on_create() override;

private:
    Sequence CoRunTime();

    Ref<TowerController> gTowerController;
    Ref<UIPanelTowerMiniGame> gTowerUI;
    float gRunTime = 0; // that is left
    bool gIsDoubleClover = false;
};

} // namespace quillhaven
