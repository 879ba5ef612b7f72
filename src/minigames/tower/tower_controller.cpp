/*
 * Runs the tower from one sliding block to the next. A drop compares the current block with the
 * top one and goes on to Succeed or Fail, which lay the block on the tower or let it fall, report
 * to the game and its panel, and bring the next block. Between two blocks the upper group rises
 * or, from the third storey on, the tower sinks, and drops are ignored meanwhile. Init must come
 * before StartGame, and ExitBtnClick gives all blocks back to their pools and resets both groups.
 */
#include "minigames/tower/tower_controller.h"

#include <algorithm>

#include "engine/random.h"
#include "minigames/mini_game_balance.h"
#include "minigames/tower/glide.h"
#include "minigames/tower/tower_block_pool.h"
#include "minigames/tower/tower_char_controller.h"
#include "minigames/tower/tower_mini_game.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

float StoreyHeight()
{
    return gTowerGameData.first().blockScale;
}

} // namespace

const LayoutClasses towerControllerClass{classOf<TowerController>};

void TowerController::sTowerSound::describe(Class<sTowerSound> c)
{
    using T = sTowerSound;
    c.fields<&T::setNormalBlockNum, &T::setCloverBlockNum, &T::setBoomBlockNum, &T::fallBlockNum>();
}

void TowerController::describe(Class<TowerController> c)
{
    using T = TowerController;
    c.fields<&T::gTowerBlockPool, &T::gCharController, &T::gUpGroupTrf, &T::gDownGroupTrf, &T::gBlockStartTrf,
             &T::gSupportTrf, &T::gStartBlockObj, &T::gTowerSound, &T::gMoveTime>();
}

void TowerController::on_create()
{
    gTowerGame = object().get<TowerMiniGame>();
    const Ref<Object> startBlock = gStartBlockObj->object();
    for (const auto& below : {gSupportTrf, startBlock})
    {
        // One storey below zero, so that the first block dropped lies at height 0 on top of it.
        below->setPosition({0, -StoreyHeight(), 0});
        below->setScale(vec3(StoreyHeight()));
    }
    gDownGroupInitPos = gDownGroupTrf->position();
    gUpGroupInitPos = gUpGroupTrf->position();
}

void TowerController::Init(int life)
{
    gLife = life;
    gTutorialIdx = 0;
    gIsCamMoving = gIsGameOver = false;
    gCurrentBlockDirType = TowerBlock::NONE;
    gStartBlockObj->SetStartBlockSize();
    gCharController->Init();
}

bool TowerController::IsDoubleClover() const
{
    return gTowerGame->IsDoubleClover();
}

void TowerController::MovingBlockSpawn()
{
    using enum TowerBlock::eBlockDirType;
    // Init sets NONE, so the first block is a RIGHT one and the sides alternate from there.
    gCurrentBlockDirType = gCurrentBlockDirType == RIGHT ? LEFT : RIGHT;
    if (gTowerGame->IsTutorial)
    {
        gCurrentBlock = gTowerBlockPool->PoolCheck(1, gUpGroupTrf);
        gCurrentBlock->SpawnTutorialBlock(gCurrentBlockDirType, this, gTutorialIdx);
    }
    else
    {
        gCurrentBlock = gTowerBlockPool->PoolCheck(size_t(randomInt(0, int(gTowerBlockPool->Kinds()))), gUpGroupTrf);
        gCurrentBlock->SpawnBlock(gCurrentBlockDirType, this);
    }
    gIsCamMoving = false;
    // Time can run out while the tower sinks, and CoDown still brings a block afterwards; its
    // effects are removed at once.
    if (gIsGameOver)
        BoomEffectOff();
}

// --- A drop

void TowerController::Duck()
{
    if (gCurrentBlock && !gIsGameOver)
        gCurrentBlock->Duck();
}

void TowerController::SetBlock()
{
    if (gIsGameOver || gIsCamMoving || !gCurrentBlock)
        return;
    const float apart = std::abs(gCurrentBlock->object().position().x - Top()->object().position().x);
    // This is the distance between the centres at which the edges just touch. The widths are
    // unscaled, so the storey height scales them: with a height of 100 and widths of 3 and 2 it is
    // 250, and blocks 50 apart give a ratio of 0.2.
    const float reach = StoreyHeight() * (gCurrentBlock->BlockSizeX() + Top()->BlockSizeX()) / 2;
    const bool isBomb = gCurrentBlock->BlockStateType() == TowerBlock::BOOM;
    // A bomb has the opposite rule to the other kinds: hitting the tower with it fails, and
    // missing succeeds.
    if ((apart <= reach) == isBomb)
        Fail();
    else
        Succeed(apart / reach);
}

void TowerController::Succeed(float ratio)
{
    const auto screen = gTowerGame->Screen();
    const auto kind = gCurrentBlock->BlockStateType();
    if (kind == TowerBlock::NORMAL)
        CheckNormalJudge(ratio);
    else
        screen->ShowBlockJudge(UIPanelTowerMiniGame::NICE);
    if (kind == TowerBlock::CLOVER)
        screen->AcquireClover(gCurrentBlock->object().worldPosition());
    if (gTowerGame->IsTutorial)
    {
        // This index picks the next tutorial block and moves in step with the panel's lesson
        // index. NextTutorial may also end the tutorial, so both come before the next spawn.
        ++gTutorialIdx;
        gTowerGame->NextTutorial();
    }
    if (kind == TowerBlock::BOOM)
    {
        // A bomb that missed brings no point and no storey; it falls and the next block comes at
        // once.
        FallBlock();
        return MovingBlockSpawn();
    }
    gTowerGame->GameScore(1);
    SetCurrentBlock(false);
}

void TowerController::Fail()
{
    const bool isBomb = gCurrentBlock->BlockStateType() == TowerBlock::BOOM;
    if (!gTowerGame->IsTutorial)
        return LifeCheck(isBomb ? eGameOverType::BOOM : eGameOverType::NO_CONNECTION);
    if (isBomb)
        std::exchange(gCurrentBlock, nullptr)->Retrieve();
    else
        FallBlock();
    MovingBlockSpawn(); // the same once more
}

void TowerController::CheckNormalJudge(float ratio)
{
    const auto& judgements = gTowerGameData.first().blockTextList;
    const auto reaches = [ratio](const s_TowerBlockJudge& row) { return row.percentage >= ratio; };
    // The first row that reaches the ratio wins, so the rows must be in rising order: with limits
    // 0.1, 0.4 and 1, a ratio of 0.3 takes the second. If none reaches it, no judgement is shown.
    const auto found = std::ranges::find_if(judgements, reaches);
    if (found != judgements.end())
        gTowerGame->Screen()->ShowBlockJudge(UIPanelTowerMiniGame::eBlockJudge(found->judgeNum));
}

void TowerController::LifeCheck(eGameOverType type)
{
    --gLife;
    const bool isLast = gLife == 0;
    gTowerGame->Screen()->ShowBlockJudge(UIPanelTowerMiniGame::OOPS);
    gTowerGame->Screen()->UpdateLife();
    if (type == eGameOverType::BOOM)
    {
        gTowerGame->SubLifeBillBoard(gCurrentBlock->object().worldPosition());
        // A bomb that hit stays as a storey, though without a point. After the last life no
        // further block follows it.
        SetCurrentBlock(isLast);
    }
    else
    {
        FallBlock();
        if (!isLast)
            MovingBlockSpawn();
    }
    // Comes last because the block is by now in one of the two lists, where BoomEffectOff finds
    // it.
    if (isLast)
        GameOver(type);
}

void TowerController::SetCurrentBlock(bool isGameOver)
{
    const Ref<TowerBlock> block = std::exchange(gCurrentBlock, nullptr);
    const auto kind = block->BlockStateType();
    HVSoundManager::Instance()->StartSound(kind == TowerBlock::BOOM     ? gTowerSound.setBoomBlockNum
                                           : kind == TowerBlock::CLOVER ? gTowerSound.setCloverBlockNum
                                                                        : gTowerSound.setNormalBlockNum);
    // Holds off further drops until MovingBlockSpawn clears it.
    gIsCamMoving = true;
    block->object().setParent(gBlockStartTrf);
    // Only the sideways place is kept. The block is not in the list yet, so the count gives its
    // own height: 0 for the first, two storeys for the third.
    block->object().setPosition({block->object().position().x, StoreyHeight() * float(TowerHeight()), 0});
    block->SetBlock();
    gTowerBlockList.push_back(block);
    gCharController->SetBlock(block->object().worldPosition());
    if (isGameOver)
        return;
    if (TowerHeight() >= gDownTrigger)
    {
        start(CoDown());
        return;
    }
    // Up to two storeys the sliding block rises with the tower; after that this group stays where
    // it is.
    gUpGroupTrf->setPosition(gUpGroupInitPos + vec3(0, StoreyHeight() * float(TowerHeight()), 0));
    MovingBlockSpawn();
}

Sequence TowerController::CoDown()
{
    // Taken from the first position: with a trigger of 3, the third storey sinks the tower by one
    // storey and the fifth by three. Together with the two storeys of the upper group, this keeps
    // the distance to the sliding block the same.
    const float way = StoreyHeight() * float(TowerHeight() - gDownTrigger + 1);
    co_await Glide(gDownGroupTrf, gDownGroupInitPos - vec3(0, way, 0), gMoveTime);
    MovingBlockSpawn();
}

void TowerController::FallBlock()
{
    HVSoundManager::Instance()->StartSound(gTowerSound.fallBlockNum);
    const Ref<TowerBlock> block = std::exchange(gCurrentBlock, nullptr);
    // A block exactly in the middle counts as right.
    const bool isRight = block->object().worldPosition().x >= Top()->object().worldPosition().x;
    block->object().setParent(gBlockStartTrf);
    gFallBlockList.push_back(block);
    block->FallBlock(isRight);
}

void TowerController::DelFallBlock(const Ref<TowerBlock>& block)
{
    std::erase(gFallBlockList, block);
    block->Retrieve();
}

// --- The end

void TowerController::GameOver(eGameOverType type)
{
    gIsGameOver = true;
    BoomEffectOff();
    gTowerGame->GameOver(type);
}

void TowerController::BoomEffectOff()
{
    for (const auto* blocks : {&gTowerBlockList, &gFallBlockList})
        for (const auto& block : *blocks)
            block->BoomEffectDestroy();
    if (gCurrentBlock)
        gCurrentBlock->BoomEffectDestroy();
}

void TowerController::ExitBtnClick()
{
    stopSequences();
    for (auto* blocks : {&gTowerBlockList, &gFallBlockList})
        for (const auto& block : std::exchange(*blocks, {}))
            block->Retrieve();
    if (gCurrentBlock)
        std::exchange(gCurrentBlock, nullptr)->Retrieve();
    gDownGroupTrf->setPosition(gDownGroupInitPos);
    gUpGroupTrf->setPosition(gUpGroupInitPos);
    gCharController->ExitBtnClick();
}

} // namespace quillhaven
