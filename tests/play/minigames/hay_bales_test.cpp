// Hay bales, played to the end by somebody who lays each piece where it touches most.
#include "minigames/blockpuzzle/binary_controller.h"
#include "minigames/blockpuzzle/binary_mini_game.h"
#include "minigames/blockpuzzle/ui_panel_binary_mini_game.h"
#include "minigames/mini_game_event_tables.h"
#include "production/storehouse/material_stock.h"
#include "tests/play/in_mini_game.h"

namespace
{

using namespace quillhaven;
using Square = BinaryController::Cell;

// Plays the hay bale puzzle by dragging pieces with the pointer. layNext() tries the pieces that
// are left on each cell, takes the place with the most touching sides and lets carry() drag the
// piece there; playToTheEnd() repeats this until nothing fits or the game stops. The second test
// uses spawn() to put known shapes in place of the dealt ones, so that it can check scores to the
// point.
class HayBales : public InMiniGame
{
protected:
    static constexpr int side = 8;

    HayBales() : InMiniGame(3, 0, {{int(eMiniItem::BINARY_TIME_PLUS), 1}, {int(eMiniItem::BOOM), 1}}) {}

    static Ref<BinaryController> board() { return world().first<BinaryController>(); }
    static vec2 pixelOfCell(int column, int row)
    {
        // The cells are children of one object, row after row: column 7 of row 0 is child 7, and
        // column 0 of row 1 is child 8.
        return pixelOf(*board()->object().child("gMapBlockParentTrf")->child(size_t(row * side + column)));
    }
    static bool isTaken(Square cell)
    {
        // What lies off the board counts as taken, which makes the edge a neighbour in touching().
        // The test for it also comes first in the return, so no child is looked up outside the 64.
        const bool isInside = std::min(cell.x, cell.y) >= 0 && std::max(cell.x, cell.y) < side;
        const auto cells = board()->object().child("gMapBlockParentTrf");
        return !isInside || cells->child(size_t(cell.y * side + cell.x))->get<BinaryMapBlock>()->gChildBinaryBlock;
    }

    void play(eMiniItem item = eMiniItem::NONE)
    {
        if (item != eMiniItem::NONE)
            events()->UpdateMiniGameItemUseState(item, true);
        enterGame();
        player->wait(0.5);
        show("missions");
        player->waitUntil([] { return events()->gCurrentMiniGame && isRunning(); }, 20, "the start");
    }
    static bool isRunning() { return world().first<BinaryMiniGame>()->IsRunning(); }

    // Where the finger lets go of the piece for its pivot to lie there.
    static vec2 placeFor(const BinaryGrid& grid, Square pivot)
    {
        // Starting from 0 keeps the pivot itself within the bounds. For offsets 0, 1 and 2 in a
        // row the middle is one cell right of the pivot.
        Square low{0}, high{0};
        for (const auto& part : grid.gBlockList)
            low = glm::min(low, part.offset), high = glm::max(high, part.offset);
        // Measured from one cell to its diagonal neighbour, so it carries the screen's direction
        // on both axes as well as the size.
        const vec2 cell = pixelOfCell(1, 1) - pixelOfCell(0, 0);
        const vec2 middle = vec2(pivot) + vec2(low + high) / 2.f + vec2(gBinaryGameData.first().blockLeftOffset, 0);
        return pixelOfCell(0, 0) + middle * cell;
    }

    void carry(const BinaryGrid& grid, Square pivot)
    {
        const vec2 target = placeFor(grid, pivot);
        sweep(*player, {pixelOf(*grid.object().parent()), target - vec2(40, 0), target});
    }

    // How many sides of the piece would touch others, or the edge.
    static int touching(const BinaryGrid& grid, Square pivot)
    {
        // A single square in the corner of an empty board scores 2 for the two edges, and one in
        // the middle scores 0. Parts of the same piece don't count for each other, as they aren't
        // laid yet.
        int sides = 0;
        for (const auto& part : grid.gBlockList)
            for (const Square way : {Square{1, 0}, Square{-1, 0}, Square{0, 1}, Square{0, -1}})
                sides += isTaken(pivot + part.offset + way);
        return sides;
    }

    bool layNext()
    {
        // Below zero, so that a place which touches nothing can still be chosen. Of equal places
        // the first one found stays.
        int most = -1;
        Ref<BinaryGrid> chosen;
        Square place{0};
        for (const auto& grid : board()->GetRemainGridList())
            for (Square cell{0}; !grid->gBlockList.empty() && cell.y < side; ++cell.y)
                for (cell.x = 0; cell.x < side; ++cell.x)
                    if (board()->Fits(*grid, cell) && touching(*grid, cell) > most)
                        most = touching(*grid, cell), chosen = grid, place = cell;
        if (!chosen)
            return false;
        carry(*chosen, place);
        return true;
    }

    void playToTheEnd()
    {
        int laid = 0;
        while (isRunning() && layNext())
            if (++laid == 12)
                show("middle");
        EXPECT_GT(laid, 10);
        // The loop also ends when no piece fits, perhaps before the game has noticed, so its own
        // end is awaited here.
        player->waitUntil([] { return !isRunning(); }, 70, "the end");
    }

    void spawn(BinaryGrid& grid, const std::vector<std::vector<int>>& shape)
    {
        // The list is emptied first, so the piece no longer holds blocks that the pool may hand
        // out again when the new shape is spawned.
        for (const auto& part : std::exchange(grid.gBlockList, {}))
            board()->gBlockPool.Retrieve(part.block);
        BinaryBlockType::sBinaryGrid piece;
        piece.gridDataArr = shape;
        grid.GridSpawn(piece, 0, *board());
    }
};

TEST_F(HayBales, ArePlayedUntilTheTimeIsUpOrTheBoardIsFull)
{
    play();
    EXPECT_TRUE(player->sees("Drag the hay"));
    show("lesson");
    player->pressBack();
    player->wait(0.5);
    EXPECT_TRUE(isRunning());
    playToTheEnd();
    player->wait(1);
    show("over");
    confirmResult();
    EXPECT_GT(events()->CurrentMiniGameRankPoint, 20);
    EXPECT_EQ(MaterialInvenCountByIndex(ticket), 4);
    expectAgreement();

    play(eMiniItem::BINARY_TIME_PLUS);
    playToTheEnd();
    confirmResult();
    EXPECT_EQ(gMiniGameItemDic.find(eMiniItem::BINARY_TIME_PLUS).itemHaveCount, 0);
    expectAgreement();
}

TEST_F(HayBales, CountByPiecesAndLines)
{
    events()->CurrentMiniGameStep = 6; // the hardest
    play(eMiniItem::BOOM);
    BinaryController& hay = *board();
    const auto& grids = hay.GetRemainGridList();
    const std::vector<std::vector<int>> row(1, std::vector(7, 1)), column(7, std::vector(1, 1));

    spawn(*grids[0], row);
    player->wait(0.3);
    // Seven squares from the last cell can't fit, so the piece must come back whole and score
    // nothing.
    sweep(*player, {pixelOf(*grids[0]->object().parent()), pixelOfCell(7, 7)}); // over the edge
    EXPECT_EQ(grids[0]->gBlockList.size(), 7u);
    EXPECT_TRUE(player->sees("0"));
    player->tap(*grids[0]->object().parent()); // it forgot where it was
    player->wait(0.3);
    EXPECT_EQ(grids[0]->gBlockList.size(), 7u);
    // Covers columns 1 to 7 of row 0; the upright piece below covers rows 1 to 7 of column 0,
    // which leaves just the corner open.
    carry(*grids[0], {1, 0});
    EXPECT_TRUE(isTaken({7, 0}));
    spawn(*grids[1], column);
    carry(*grids[1], {0, 1});
    spawn(*grids[2], {{1}});
    const auto score = world().find("scoreLabel")->get<Label>();
    // One point a square: 7 and 7. The corner piece then adds 1, and the two lines it fills
    // together add 30, which makes 45.
    EXPECT_EQ(score->text, "14");
    carry(*grids[2], {0, 0}); // a row and a column
    EXPECT_EQ(score->text, "45");
    for (int place = 0; place < side; ++place)
        EXPECT_FALSE(isTaken({place, 0}) || isTaken({0, place}));

    spawn(*grids[0], {{1, 1}, {1, 1}});
    carry(*grids[0], {0, 0});
    tap("Firework/itemBtn");
    show("firework");
    sweep(*player, {pixelOfCell(0, 0)});
    // The four squares laid brought 49, and the four blown up bring 4 more.
    EXPECT_EQ(score->text, "53");
    EXPECT_FALSE(isTaken({1, 1}));

    UiManager::Instance()->AllPanelClose();
    player->wait(1);
    expectTown();
    // A play that is closed without a result costs no ticket.
    EXPECT_EQ(MaterialInvenCountByIndex(ticket), 5);
}

} // namespace
