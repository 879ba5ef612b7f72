// Across the road: the lesson, accidents, and a whole play.
#include "engine/json.h"
#include "minigames/crossing/cross_map_tile_controller.h"
#include "minigames/crossing/cross_mini_game.h"
#include "minigames/crossing/ui_panel_cross_mini_game.h"
#include "minigames/mini_game_event_tables.h"
#include "tests/play/in_mini_game.h"

namespace
{

using namespace quillhaven;

// Crosses the road with taps and swipes, and reads the rows of the running game to decide on them.
// lay() changes the road table before a play, begin() enters and waits for the start, hop() makes
// one move and waits for its landing, and crossCarefully() takes one decision at a time until the
// caller sees the game over. The road table is global, so a test that lays its own road must load
// the real one again before it plays on that.
class CrossingTest : public InMiniGame
{
protected:
    static constexpr int acrossTheRoad = 2;

    CrossingTest() : InMiniGame(acrossTheRoad, 0, {{int(eMiniItem::REBIRTH), 1}}) {}

    static Ref<CrossMiniGame> game() { return world().first<CrossMiniGame>(); }

    // The road as a test wants it: what the lesson leads over, and what is on it.
    static void lay(const std::vector<int>& rows, int carts, int rafts)
    {
        Json table = Json::parse(*Folder("content/tables").read("minigames/CrossRoad.json"));
        table[0][20] = rows;
        // Kind 1 takes the number of carts and kind 2 that of rafts. Both model[3] and model[4]
        // get the same number, so 0 and 0 leave the water without a raft.
        for (const auto& [kind, count] : {std::pair(1, carts), {2, rafts}})
            for (Json& model : table[0][25][size_t(kind)])
                model[3] = model[4] = count;
        // A failure here leaves lay() but not the test that called it.
        ASSERT_TRUE(gCrossGameData.loadText(table.dump()));
    }

    void begin()
    {
        enterGame();
        // game() is asked first because there may be no game yet just after entering.
        player->waitUntil([] { return game() && !game()->IsGameOver(); }, 20, "the start");
    }

    void hop(float sideways = 0)
    {
        const vec2 middle = screenSize() / 2.f;
        auto& input = player->game.input;
        input.press(leftButton, middle);
        player->wait(0.01);
        input.move(leftButton, middle + vec2(sideways, 0));
        input.release(leftButton, middle + vec2(sideways, 0));
        // Some time must pass before the next question, since a jump that hasn't begun looks the
        // same as one that has landed.
        player->wait(0.01);
        player->waitUntil([] { return !game()->IsJumping() || game()->IsGameOver(); });
    }

    void crossCarefully();
};

// Looks before each hop, as players do.
void CrossingTest::crossCarefully()
{
    const auto& walker = game()->Player()->object();
    const vec3 place = walker.position();
    // The row ahead, one gZOffset further on; the row underfoot is looked up next, and both are
    // read by the same column number.
    const auto row = game()->MapTiles()->RowAt(place.z + CrossMapTileController::gZOffset);
    const auto here = game()->MapTiles()->RowAt(place.z);
    const auto isFree = [](const CrossMapTile& tile, int column) {
        return !tile.Blocks().at(size_t(column)).gIsHasBlockObj;
    };
    const int column = row->ColumnAt(place.x);
    if (row->gMapType == CrossMapTile::GROUND_BLOCK && !isFree(*row, column))
    {
        // If column 4 ahead is blocked, 5 too, and 6 is free, the answer for side 1 is 2, provided
        // that 5 and 6 are free here. A block in this row before the gap gives 99, so the other
        // side wins.
        const auto stepsTo = [&](int side) { // to the next way on, if there is one on that side
            int steps = 1;
            while (isFree(*here, column + side * steps) && !isFree(*row, column + side * steps))
                ++steps;
            return isFree(*here, column + side * steps) ? steps : 99;
        };
        if (here->gMapType != CrossMapTile::WATER_FOOT)
            return hop(stepsTo(-1) < stepsTo(1) ? 200 : -200);
        return player->wait(0.02);
    }
    // Near the middle, or drifting back towards it: at x = 5 a raft going left is fine, and one
    // going right is not.
    const auto isSafe = [&] {
        return std::abs(place.x) < 4 || place.x * (here->MoveObjDir() == eObjDir::RIGHT ? 1 : -1) < 0;
    };
    // Looks for a board two units nearer the middle, about the width of a sideways hop: from x = 5
    // that is 3, from -5 it is -3.
    if (here->gMapType == CrossMapTile::WATER_FOOT && !isSafe() &&
        here->BoardAt(place.x - std::copysign(2.f, place.x), 0.5f))
        return hop(place.x > 0 ? -200 : 200);
    const auto comes = [&](const Ref<CrossMoveObjParent>& cart) {
        // The distance along the cart's own direction: positive while it still comes, negative
        // once it has passed. At speed 4 the hop waits while this lies between -2.5 and 4.5, which
        // allows for half a second of driving.
        const float way = (place.x - cart->object().position().x) * (row->MoveObjDir() == eObjDir::RIGHT ? 1 : -1);
        return way > -2.5f && way < 2.5f + cart->gMoveSpeed * 0.5f;
    };
    if (row->gMapType == CrossMapTile::GROUND_NPC && std::ranges::any_of(row->Travellers(), comes))
        return player->wait(0.02);
    if (row->gMapType == CrossMapTile::WATER_FOOT && !row->BoardAt(place.x, 0.8f))
        return player->wait(0.02);
    hop();
}

TEST_F(CrossingTest, IsLearntPlayedAndLeft)
{
    // The lesson leads to water without a raft; who has a second wind gets there twice.
    lay({CrossMapTile::WATER_FOOT}, 0, 0);
    events()->UpdateMiniGameItemUseState(eMiniItem::REBIRTH, true);
    begin();
    show("lesson");
    EXPECT_TRUE(player->sees("Tap, and you hop ahead."));
    hop(200);
    EXPECT_GT(game()->Player()->object().position().x, 1.9f);
    EXPECT_TRUE(player->sees("Tap, and you hop ahead.")) << "aside isn't ahead";
    hop();
    EXPECT_TRUE(player->sees("Swipe to the side"));
    hop();
    hop();
    show("splash");
    EXPECT_TRUE(game()->IsGameOver());
    player->waitToSee("Up again, and on you go!");
    show("again");
    player->waitUntil([] { return !game()->IsGameOver(); }, 20, "the second start");
    for (int i = 0; i < 3; ++i)
        hop();
    EXPECT_TRUE(game()->IsGameOver());
    EXPECT_FALSE(player->sees("Swipe to the side")) << "the lesson is over, too";
    confirmResult();
    // Six hops ahead were made in two lives, the third of each into the water, and four count.
    EXPECT_EQ(events()->MiniGameHighestRecode, 4);
    EXPECT_EQ(gMiniGameItemDic.find(eMiniItem::REBIRTH).itemHaveCount, 0);

    // With the real road, to the end
    events()->UpdateMiniGameItemUseState(eMiniItem::REBIRTH, false);
    // Undoes lay(), whose road without rafts would otherwise stay for the plays that follow.
    ASSERT_TRUE(gCrossGameData.loadText(*Folder("content/tables").read("minigames/CrossRoad.json")));
    begin();
    show("start");
    double shown = Time::clock;
    for (int pictures = 0; !game()->IsGameOver();)
    {
        // Each way through this call either hops or waits, so the clock moves on and the loop
        // can't stand still.
        crossCarefully();
        if (Time::clock > shown + 5)
        {
            shown = Time::clock;
            show("way" + std::to_string(++pictures));
        }
    }
    show("end");
    confirmResult();
    EXPECT_GT(events()->CurrentMiniGameRankPoint, 4);

    begin();
    player->resize(1900, 700);
    player->wait(0.5);
    show("wide");
    player->pressBack();
    player->wait(1);
    EXPECT_TRUE(events()->gCurrentMiniGame) << "a play that counts is played to its end";
    expectAgreement();
}

TEST_F(CrossingTest, GoesOnAfterTheLastPrize)
{
    comeBackAfterTheLastPrize();
    // Taken before the play, as points must still grow when there is no prize left to win.
    const int before = events()->CurrentMiniGameRankPoint;
    begin();
    const auto isBusy = [] {
        const auto hasTravellers = [](const auto& row) { return !row->Travellers().empty(); };
        return std::ranges::any_of(game()->MapTiles()->Rows(), hasTravellers);
    };
    player->waitUntil(isBusy, 10, "carts and rafts");
    show("after the last prize");
    while (!game()->IsGameOver())
        crossCarefully();
    confirmResult();
    EXPECT_GT(events()->CurrentMiniGameRankPoint, before);
    expectAgreement();
}

} // namespace
