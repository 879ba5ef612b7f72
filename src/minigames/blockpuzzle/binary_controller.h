// The board. Pieces are laid on it; rows and columns that are full of hay are cleared.
#pragma once

#include "minigames/blockpuzzle/binary_grid.h"

namespace quillhaven
{

class BinaryMiniGame;

class BinaryMapBlock : public Component
{
public:
    Ref<BinaryBlock> gChildBinaryBlock; // none: it is free
    Ref<Object> marker;                 // a piece would fit here

    static void describe(Class<BinaryMapBlock>);
};

class BinaryController : public Touchable
{
public:
    using Cell = glm::ivec2; // column and row, from the top left

    BinaryBlockPool gBlockPool;

    void Init(BinaryMiniGame&); // an empty board
    void GridSpawn();           // new pieces
    void GameOver();            // nothing is held any more

    float CellPitch() const { return gCellSize + gMapBlockDistance; }
    Cell CellAt(vec2 place) const; // also beyond the edges

    bool IsReadyFor(const BinaryGrid&) const; // it may be picked up
    bool Fits(const BinaryGrid&, Cell pivot) const;
    void CanSetDataCheck(const BinaryGrid*, Cell pivot); // marks where the piece would lie; null: nothing
    bool DataArrCheck(BinaryGrid&, Cell pivot);          // lays it there if it fits
    const std::vector<Ref<BinaryGrid>>& GetRemainGridList() const { return gGridList; }

    eMiniItem gCurrentItem = eMiniItem::NONE; // waits for a tap on the board
    void on_press(bool) override;             // uses it

    static void describe(Class<BinaryController>);

private:
    BinaryMapBlock* At(Cell) const; // null beyond the edges
    bool IsFree(Cell) const;
    int ScoreCheck();
    void ScoreAction(BinaryMapBlock&, bool spins);
    Sequence Vanish(Ref<BinaryBlock>, bool spins);
    void ItemUse(Cell);
    bool IsStuck() const;

    int gBlockNum = 8; // cells on each side
    float gCellSize = 100, gMapBlockDistance = 4;
    Ref<BinaryMiniGame> gBinaryMiniGame;
    Ref<Object> gMapBlockParentTrf, gPoolTrf;
    std::vector<Ref<BinaryMapBlock>> gMapBlockArr; // row by row
    std::vector<Ref<BinaryGrid>> gGridList;        // one for each slot
    Cell marked{-1, -1};
};

} // namespace quillhaven
