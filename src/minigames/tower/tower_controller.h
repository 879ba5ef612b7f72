// The rules of the tower: what a drop does to it, and what comes next. Its scene has two groups: one with the tower,
// and one with the block that slides above it. The second rises with the first storeys; then the tower sinks instead.
#pragma once

#include "minigames/tower/tower_block.h"
#include "minigames/tower/ui_panel_tower_mini_game.h"

namespace quillhaven
{

class TowerBlockPool;
class TowerCharController;

class TowerController : public Component
{
public:
    using eGameOverType = UIPanelTowerMiniGame::eGameOverType;

    void Init(int life);
    void StartGame() { MovingBlockSpawn(); }
    void Duck();
    void SetBlock(); // the sliding one is dropped
    void GameOver(eGameOverType);
    void ExitBtnClick();

    void DelFallBlock(const Ref<TowerBlock>&); // it is out of sight
    bool IsDoubleClover() const;
    const Ref<TowerBlock>& CurrentBlock() const { return gCurrentBlock; } // none while the tower sinks
    const Ref<TowerBlock>& Top() const { return gTowerBlockList.empty() ? gStartBlockObj : gTowerBlockList.back(); }
    size_t TowerHeight() const { return gTowerBlockList.size(); }

    void on_create() override;
    static void describe(Class<TowerController>);

private:
    struct sTowerSound
    {
        int setNormalBlockNum = 0, setCloverBlockNum = 0, setBoomBlockNum = 0, fallBlockNum = 0;

        static void describe(Class<sTowerSound>);
    };

    void MovingBlockSpawn();
    void Succeed(float ratio);
    void Fail();
    void CheckNormalJudge(float ratio);
    void LifeCheck(eGameOverType);
    void SetCurrentBlock(bool isGameOver);
    void FallBlock();
    Sequence CoDown();
    void BoomEffectOff();

    Ref<TowerMiniGame> gTowerGame;
    Ref<TowerBlockPool> gTowerBlockPool;
    Ref<TowerCharController> gCharController;
    Ref<Object> gUpGroupTrf, gDownGroupTrf;
    Ref<Object> gBlockStartTrf, gSupportTrf; // the tower, and what stands below it
    Ref<TowerBlock> gStartBlockObj;
    sTowerSound gTowerSound;
    double gMoveTime = 0.3;
    size_t gDownTrigger = 3; // storeys, from which on the tower sinks

    vec3 gDownGroupInitPos{0}, gUpGroupInitPos{0};
    std::vector<Ref<TowerBlock>> gTowerBlockList, gFallBlockList;
    Ref<TowerBlock> gCurrentBlock;
    TowerBlock::eBlockDirType gCurrentBlockDirType = TowerBlock::NONE;
    int gLife = 0;
    size_t gTutorialIdx = 0;
    bool gIsCamMoving = false; // no block slides yet
    bool gIsGameOver = false;
};

} // namespace quillhaven
