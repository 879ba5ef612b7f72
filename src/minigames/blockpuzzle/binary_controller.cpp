/*
 * Keeps the board as a flat list of cells, decides where a piece may lie, and clears full lines
 * and what an item hits. A held piece asks for marks through CanSetDataCheck, and its drop goes to
 * DataArrCheck, which fills cells, scores, deals anew once the slots are empty and ends the game
 * when nothing fits. Removed blocks leave their cell at once and shrink away in Vanish. Init has
 * to run before play, since it sets the game and builds the cells.
 */
#include "minigames/blockpuzzle/binary_controller.h"

#include <algorithm>
#include <set>

#include "core/game_res_manager.h"
#include "engine/ui/tween.h"
#include "minigames/blockpuzzle/binary_grid_dealer.h"
#include "minigames/blockpuzzle/binary_mini_game.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const LayoutClasses binaryBoardClasses{classOf<BinaryMapBlock>, classOf<BinaryController>};

void BinaryMapBlock::describe(Class<BinaryMapBlock> c)
{
    c.fields<&BinaryMapBlock::marker>();
}

void BinaryController::describe(Class<BinaryController> c)
{
    using T = BinaryController;
    c.fields<&T::gBlockNum, &T::gCellSize, &T::gMapBlockDistance, &T::gMapBlockParentTrf, &T::gPoolTrf,
             &T::gGridList>();
}

void BinaryController::Init(BinaryMiniGame& game)
{
    gBinaryMiniGame = &game;
    gCurrentItem = eMiniItem::NONE;
    // A pool takes this home when it is first made, so it is set before a block is drawn.
    gBlockPool.home = gPoolTrf;
    gBlockPool.RetrieveAll();
    for (const auto& grid : gGridList)
        grid->gBlockList.clear();
    for (const auto& cell : gMapBlockArr)
        cell->gChildBinaryBlock = nullptr;
    CanSetDataCheck(nullptr, {});
    // The cells are built in the first round only; later rounds reuse them, emptied.
    if (!gMapBlockArr.empty())
        return;
    const auto model = GameResManager::Instance()->LoadObjectAssetBundle_Sub(e_ResourceType::MINIGAME, "Binary",
                                                                             gBinaryGameData.first().mapBlockName);
    // With 8 cells and a pitch of 104 the middle is 3.5, so the top left cell lies at (-364, 364).
    const float middle = float(gBlockNum - 1) / 2;
    for (int row = 0; row < gBlockNum; ++row)
        for (int column = 0; column < gBlockNum; ++column)
        {
            const Ref<Object> cell = instantiate(model, gMapBlockParentTrf);
            cell->setPosition(CellPitch() * vec3(float(column) - middle, middle - float(row), 0));
            gMapBlockArr.push_back(cell->get<BinaryMapBlock>());
        }
}

void BinaryController::GridSpawn()
{
    // One dealer serves all slots, since it remembers what it dealt and so keeps the pieces apart.
    BinaryGridDealer dealer(gBinaryMiniGame->GetMissionKeyList());
    for (const auto& grid : gGridList)
        grid->GridSpawn(dealer.DrawShape(), dealer.DrawKind(), *this);
}

void BinaryController::GameOver()
{
    for (const auto& grid : gGridList)
        grid->GameOver();
    CanSetDataCheck(nullptr, {});
    gCurrentItem = eMiniItem::NONE;
}

// --- Where a piece fits

BinaryController::Cell BinaryController::CellAt(vec2 place) const
{
    // With 8 cells and a pitch of 104, (-364, 364) gives 0.5 and 0.5, hence cell (0, 0). Rounding
    // down, not towards zero, keeps a place just left of the board at column -1 instead of 0.
    const vec2 fromCorner = vec2(place.x, -place.y) / CellPitch() + float(gBlockNum) / 2;
    return Cell(glm::floor(fromCorner));
}

BinaryMapBlock* BinaryController::At(Cell cell) const
{
    const bool isInside = std::min(cell.x, cell.y) >= 0 && std::max(cell.x, cell.y) < gBlockNum;
    return isInside ? gMapBlockArr[size_t(cell.y * gBlockNum + cell.x)].get() : nullptr;
}

bool BinaryController::IsFree(Cell cell) const
{
    const BinaryMapBlock* place = At(cell);
    // A cell beyond the edges counts as not free, which is how Fits turns down pieces that stick
    // out.
    return place && !place->gChildBinaryBlock;
}

bool BinaryController::Fits(const BinaryGrid& grid, Cell pivot) const
{
    // A piece without blocks fits anywhere, so a caller must rule that out where it matters, as
    // IsStuck does.
    return std::ranges::all_of(grid.gBlockList, [&](const auto& part) { return IsFree(pivot + part.offset); });
}

void BinaryController::CanSetDataCheck(const BinaryGrid* grid, Cell pivot)
{
    constexpr Cell nowhere{-1, -1};
    const Cell wanted = grid && Fits(*grid, pivot) ? pivot : nowhere;
    // A held piece calls this each frame, so the markers are touched only when the pivot changes.
    // The pivot alone is remembered, not the piece, so the marks must be cleared before another
    // piece is carried.
    if (wanted == std::exchange(marked, wanted))
        return;
    for (const auto& cell : gMapBlockArr)
        cell->marker->setActive(false);
    if (wanted != nowhere)
        for (const auto& part : grid->gBlockList)
            At(pivot + part.offset)->marker->setActive(true);
}

bool BinaryController::IsStuck() const
{
    // Empty slots are passed over. With all of them empty the answer would be true, so
    // DataArrCheck deals before it asks.
    for (const auto& grid : gGridList)
        for (Cell cell{0, 0}; !grid->gBlockList.empty() && cell.y < gBlockNum; ++cell.y)
            for (cell.x = 0; cell.x < gBlockNum; ++cell.x)
                if (Fits(*grid, cell))
                    return false;
    return true;
}

// --- Playing

bool BinaryController::IsReadyFor(const BinaryGrid& wanted) const
{
    return gCurrentItem == eMiniItem::NONE && gBinaryMiniGame->IsRunning() &&
           std::ranges::none_of(gGridList,
                                [&](const auto& grid) { return grid.get() != &wanted && grid->IsPressing(); });
}

bool BinaryController::DataArrCheck(BinaryGrid& grid, Cell pivot)
{
    if (!Fits(grid, pivot))
        return false;
    // Emptying the piece first lets the search for empty slots further down see it as laid.
    const auto blocks = std::exchange(grid.gBlockList, {});
    for (const auto& [offset, block] : blocks)
    {
        BinaryMapBlock& cell = *At(pivot + offset);
        cell.gChildBinaryBlock = block;
        block->object().setParent(&cell.object(), false);
        block->object().setPosition(vec3(0));
        ScaleTween::begin(block->object(), 0, vec3(1.12f));
        ScaleTween::begin(block->object(), 0.15, vec3(1));
    }
    // Three blocks that fill no line give 3 points.
    const int score = int(blocks.size()) + ScoreCheck();
    if (std::ranges::all_of(gGridList, [](const auto& other) { return other->gBlockList.empty(); }))
        GridSpawn();
    gBinaryMiniGame->GameScore(score);
    gBinaryMiniGame->TutorialStep();
    // This comes after the score and the missions are booked, as the end of the game settles both.
    if (IsStuck())
        gBinaryMiniGame->BlockFullGameOver();
    return true;
}

// Clears all lines that are full, and tells what they are worth.
int BinaryController::ScoreCheck()
{
    constexpr int gLineDeleteSoundNum = 139;
    std::set<BinaryMapBlock*> full; // where two lines cross, a cell counts once
    int lines = 0;
    // Step (1, 0) walks along the row with this number, step (0, 1) down the column. Nothing is
    // cleared until all lines are checked, so a row and a column that cross can both count.
    for (int line = 0; line < gBlockNum; ++line)
        for (const Cell step : {Cell{1, 0}, Cell{0, 1}})
        {
            std::vector<BinaryMapBlock*> cells;
            for (int place = 0; place < gBlockNum; ++place)
                if (const Cell cell = (Cell(1) - step) * line + step * place; !IsFree(cell))
                    cells.push_back(At(cell));
            if (int(cells.size()) < gBlockNum)
                continue;
            ++lines;
            full.insert(cells.begin(), cells.end());
        }
    for (BinaryMapBlock* cell : full)
        ScoreAction(*cell, false);
    if (lines > 0)
        HVSoundManager::Instance()->StartSound(gLineDeleteSoundNum);
    // Several lines at once pay more: one is worth lineScore, two 3 times and three 6 times that.
    return gBinaryGameData.first().lineScore * lines * (lines + 1) / 2;
}

void BinaryController::ScoreAction(BinaryMapBlock& cell, bool spins)
{
    // The cell must hold a block. It is free from here on, while the block is still shrinking.
    const auto block = std::exchange(cell.gChildBinaryBlock, nullptr);
    gBinaryMiniGame->MissionBlockCheck(block->gBlockTypeNum);
    if (block->gBlockTypeNum == BinaryBlock::gCloverNum)
        gBinaryMiniGame->AddClover(cell.object().worldPosition());
    start(Vanish(block, spins));
}

// The block comes by value because the cell has let go of it, and this sequence needs it until the
// pool gets it back. It must be stopped before RetrieveAll, or a block could be given back twice.
Sequence BinaryController::Vanish(Ref<BinaryBlock> block, bool spins)
{
    constexpr double gScoreActionTime = 0.5;
    constexpr float gItemScoreRotateDelta = 150; // degrees a second
    ScaleTween::begin(block->object(), gScoreActionTime, vec3(0));
    if (spins)
        RotationTween::begin(block->object(), gScoreActionTime, {0, 0, -gItemScoreRotateDelta * gScoreActionTime});
    co_await seconds(gScoreActionTime);
    gBlockPool.Retrieve(block);
}

// --- What the player took along

void BinaryController::on_press(bool pressed)
{
    if (pressed && gCurrentItem != eMiniItem::NONE)
        ItemUse(CellAt(pixelToObject(touchEvents().current().at, object())));
}

void BinaryController::ItemUse(Cell touched)
{
    // HOMING takes all blocks of the touched kind and so needs a block under the finger. Other
    // items clear the 3 by 3 cells around the touch, even if that cell is empty; at corner (0, 0)
    // four of them are on the board.
    const bool takesKind = gCurrentItem == eMiniItem::HOMING;
    if (!At(touched) || (takesKind && IsFree(touched)))
        return;
    // Read beforehand, because the loop empties the touched cell too.
    const int kind = takesKind ? At(touched)->gChildBinaryBlock->gBlockTypeNum : 0;
    int cleared = 0;
    for (Cell cell{0, 0}; cell.y < gBlockNum; ++cell.y)
        for (cell.x = 0; cell.x < gBlockNum; ++cell.x)
        {
            const Cell way = glm::abs(cell - touched);
            if (IsFree(cell) ||
                !(takesKind ? At(cell)->gChildBinaryBlock->gBlockTypeNum == kind : std::max(way.x, way.y) <= 1))
                continue;
            ScoreAction(*At(cell), true);
            ++cleared;
        }
    // The item is disarmed before the screen hears of it, and one that hit nothing is used up as
    // well.
    gBinaryMiniGame->UsedItem(std::exchange(gCurrentItem, eMiniItem::NONE));
    gBinaryMiniGame->GameScore(cleared);
}

} // namespace quillhaven
