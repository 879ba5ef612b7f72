// A play on the road to cross: road, player, what is seen of them, and the time.
#pragma once

#include "minigames/crossing/cross_player_chracter.h"
#include "minigames/mini_game_base.h"

namespace quillhaven
{

class CrossCamera;
class CrossMapTileController;
class UIPanelCrossMiniGame;

class CrossMiniGame : public MiniGameBase
{
public:
    void SetUI(const Ref<UIPanelCrossMiniGame>& ui) { gCrossUI = ui; }

    void Reset() override;
    void StartUI() override;
    void StartGame() override;
    void EndGame() override;
    void GameScore(int score) override;
    void ExitBtnClick() override;

    void CharJumpReady();
    void JumpAction(CrossPlayerChracter::eCharJumpDir);
    void SetRebirth(bool isValue) { gPlayer->IsCanRebirth = isValue; }

    // The player tells
    void Rebirth();
    void AddClover(const Object& clover, bool isDouble);
    void WaterDeadParticle(vec3 place);
    void SetGameOverType(eCrossDeadType);

    bool IsJumping() const { return gPlayer && gPlayer->IsJumping(); }
    bool IsGameOver() const { return gIsGameOver; }
    const Ref<CrossMapTileController>& MapTiles() const { return gMapTileController; }
    const Ref<CrossCamera>& Camera() const { return gCrossCamera; }
    const Ref<CrossPlayerChracter>& Player() const { return gPlayer; }

    void on_update() override;
    static void describe(Class<CrossMiniGame>);

private:
    void Stop();

    Ref<CrossMapTileController> gMapTileController;
    Ref<CrossCamera> gCrossCamera;
    Ref<Object> gWaterDeadParticle;
    Ref<UIPanelCrossMiniGame> gCrossUI;
    Ref<CrossPlayerChracter> gPlayer;
    bool gIsGameOver = true; // or the play has yet to begin
    float gRunTime = 0;      // that is left
};

} // namespace quillhaven
