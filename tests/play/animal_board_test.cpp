// The board on which animals are found, and the game that they want to play, against the local server.
// PICTURES=/tmp ./test AnimalBoard keeps pictures there.
#include "adventures/animal_manager.h"
#include "adventures/board/ui_panel_animal_dungeon.h"
#include "adventures/board/ui_panel_animal_dungeon_clicker_play.h"
#include "production/storehouse/material_stock.h"
#include "server/animal_board.h"
#include "server/modes.h"
#include "tests/play/in_town.h"

namespace
{

using namespace quillhaven;

constexpr int board = 470, rabbit = 1, tracksOfRabbits = 901;

// Plays on an account that prepare() writes to the server before the game enters. A test then
// opens the board, turns a tile over and plays for the animal behind it, while now() tells what
// the game knows of the board.
class AnimalBoardGame : public InTown
{
protected:
    // All but one of its legends have been found already: then chance has no say.
    AnimalBoardGame()
    {
        prepare([](AnimalBoard& today) { today.legends = {-1}; });
    }

    // Sets up the account, lets the caller alter today's board, and enters, so that the game
    // starts with the result. It can be called again, as the last test does.
    void prepare(const std::function<void(AnimalBoard&)>& change)
    {
        changeAccount([&](Account& account) {
            account.level = 24;
            account.cash = 100;
            account.materials[tracksOfRabbits] = 20;
            account.town.units[9000] = {.guid = 9000, .kind = board, .x = 13, .z = 45};
            AnimalBoard& today = account.part<AnimalBoard>();
            // Assigned as a whole before the caller's change runs, so nothing stays from an
            // earlier call, not even the legends that the constructor has set.
            today = {.end = nextMidnight(wholeTimeForm), .keys = AnimalBoard::freeKeys};
            change(today);
        });
        enter();
    }

    void openBoard()
    {
        FieldInputManager::Instance()->OpenUnit(town()->FieldUnitByIndex(board));
        player->waitUntil([] { return IsOpen(e_UiPanel_AnimalDungeon); }, 10, "the board");
        player->wait(5); // its legend introduces itself
    }

    // A reference to the manager's own data, so each call sees the newest state. Whoever wants to
    // compare with an earlier value must copy it first.
    static const s_AnimalDungeonServerData& now() { return AnimalManager::Instance()->userAnimalDungeonInfo; }

    // The first tile that hides this animal; 0: a tile without one.
    static int tileWith(int animal)
    {
        // With animals {0, 0, 1}, tileWith(1) gives 2 and tileWith(0) gives 0. If no tile matches,
        // the result is the size of the list, which is no tile at all.
        const auto tile = std::ranges::find(now().rewardList, animal, &s_AnimalDungeonReward::reward_animal);
        return int(tile - now().rewardList.begin());
    }

    // A tile takes three taps: one to select it, one to buy and one to confirm. The picture is
    // taken while the price is on show.
    void turnOver(int tile)
    {
        const auto item = FindScreen<UIPanelAnimalDungeon>()->object().child("boardBack/stageList")->child(size_t(tile));
        player->tap(*item);
        player->wait(0.5);
        show("price");
        player->tap(*item->child("buttonGroup/buyStageBtn"));
        player->wait(0.2);
        player->tap(*item->child("buttonGroup/okBuyStageBtn"));
        player->wait(0.2);
    }

    // Gets past the intro and the countdown before it taps. With no taps at all the game simply
    // runs out, and fewer than ten leave no picture of the play.
    void play(int taps)
    {
        player->wait(1.5);
        show("intro");
        tap("startBack");
        show("countdown");
        player->wait(4.2);
        for (int i = 0; i < taps; ++i)
        {
            player->tap("dgColliders/Touch");
            if (i == 9)
                show("play");
        }
    }
};

TEST_F(AnimalBoardGame, ARabbitThatIsTappedOftenLeavesThreeTracks)
{
    openBoard();
    show("board");
    turnOver(tileWith(rabbit));
    play(30);
    player->wait(3);
    show("won");
    tap("Get it");
    player->wait(4);
    EXPECT_FALSE(IsOpen(e_UiPanel_AnimalDungeonClickerPlay));
    // The 20 tracks from prepare() and the three that were won.
    EXPECT_EQ(MaterialInvenCountByIndex(tracksOfRabbits), 23);
    EXPECT_EQ(now().keyAmount, AnimalBoard::freeKeys - 1);
    show("after");
    tap("exitBtn");
    enter();
    openBoard();
    // Asked after a new start, so both the open tile and the place of the rabbit have come back
    // from the server.
    EXPECT_TRUE(now().openStageList.contains(tileWith(rabbit)));
    expectAgreement();
}

TEST_F(AnimalBoardGame, WhoIsTooSlowGetsNothingAndTriesElsewhere)
{
    openBoard();
    turnOver(tileWith(rabbit));
    play(7);
    player->pressBack(); // nobody leaves in the middle of it
    player->waitToSee("too quick for you", 20);
    player->wait(2);
    show("lost");
    tap("OK");
    player->wait(1);
    // Still the 20 from prepare(): a lost game brings no tracks, though its key is gone, as the
    // count at the end shows.
    EXPECT_EQ(MaterialInvenCountByIndex(tracksOfRabbits), 20);

    turnOver(tileWith(0));
    player->wait(4);
    show("gift");
    player->tap("bottomBtn");
    player->wait(3);
    EXPECT_EQ(now().keyAmount, AnimalBoard::freeKeys - 2);
    expectAgreement();
}

TEST_F(AnimalBoardGame, TheLastTileHidesTheLegendAndCostsCash)
{
    // Tiles 0 to 10 count as opened and no key is left, so tile 11 has to be paid for with cash.
    constexpr int last = 11;
    prepare([](AnimalBoard& today) {
        today.keys = 0;
        today.opened = last;
        today.hasWatched = true;
        for (int tile = 0; tile < last; ++tile)
            today.tiles.insert(tile);
    });
    openBoard();
    show("legend");
    player->wait(5);
    const int64_t cash = UserDataManager::Instance()->GetCash();
    turnOver(last);
    // Turning the tile over leaves the shown cash alone. The last price of the list is missing
    // from it once the game has ended, even though that game was lost.
    EXPECT_EQ(UserDataManager::Instance()->GetCash(), cash);
    play(0);
    player->waitToSee("too quick for you", 40);
    player->wait(1);
    EXPECT_EQ(UserDataManager::Instance()->GetCash(), cash - now().cashCostList.back());
    EXPECT_EQ(now().openStageLegendaryList, std::set{last});
    player->wait(2);
    tap("OK");
    tap("boardBack");
    player->wait(1);
    EXPECT_TRUE(player->sees("All found!"));
    expectAgreement();
}

} // namespace
