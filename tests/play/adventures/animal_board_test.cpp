// The board on which animals are found, and the game that they want to play, against the local server.
// PICTURES=/tmp ./test AnimalBoard keeps pictures there.
#include "production/storehouse/material_stock.h"
#include "server/animal_board.h"
#include "server/modes.h"
#include "tests/play/bad_day.h"
#include "tests/play/last_second.h"
#include "tests/play/on_animal_board.h"
#include "tests/play/videos.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"

namespace
{

using namespace quillhaven;

class AnimalBoardGame : public OnAnimalBoard
{
protected:
    // All but one of its legends have been found already: then chance has no say.
    AnimalBoardGame()
    {
        prepare([](AnimalBoard& today) { today.legends = {-1}; });
    }

    void prepare(const std::function<void(AnimalBoard&)>& change)
    {
        changeAccount([&](Account& account) {
            account.level = 24;
            account.cash = 100;
            account.materials[tracksOfRabbits] = 20;
            account.town.units[9000] = {.guid = 9000, .kind = board, .x = 13, .z = 45};
            AnimalBoard& today = account.part<AnimalBoard>();
            today = {.end = nextMidnight(wholeTimeForm), .keys = AnimalBoard::freeKeys};
            change(today);
        });
        enter();
    }

    // Whoever has used up the keys of the day.
    void spendKeys()
    {
        prepare([](AnimalBoard& today) {
            today.keys = 0;
            today.opened = AnimalBoard::freeKeys;
            today.legends = {-1};
            for (int tile = 0; tile < today.opened; ++tile)
                today.tiles.insert(tile);
        });
        bringVideos(*player);
    }
};

TEST_F(AnimalBoardGame, FreeKeysShowOverTheBoard)
{
    EXPECT_TRUE(PartOf<FieldUnitObject>(town()->FieldUnitByIndex(board))->HasItemBalloon());
}

TEST_F(AnimalBoardGame, ARabbitThatIsTappedOftenLeavesThreeTracks)
{
    openBoard();
    show("board");
    const int tile = tileWith(rabbit);
    turnOver(tile);
    play(30);
    player->wait(3);
    show("won");
    tap("Collect");
    player->wait(4);
    EXPECT_FALSE(IsOpen(e_UiPanel_AnimalDungeonClickerPlay));
    EXPECT_EQ(MaterialInvenCountByIndex(tracksOfRabbits), 23);
    EXPECT_EQ(now().keyAmount, AnimalBoard::freeKeys - 1);
    show("after");
    tap("exitBtn");
    enter();
    openBoard();
    EXPECT_TRUE(now().openStageList.contains(tile));
    expectAgreement();
}

TEST_F(AnimalBoardGame, CountsOnAfterALookIntoTheStore)
{
    openBoard();
    tap("UIPanelAnimalDungeon/gold");
    EXPECT_TRUE(IsOpen(e_UiPanel_CashStore));
    player->pressBack();
    player->wait(1);
    UserDataManager::Instance()->SetGold(12345, true);
    player->wait(2);
    EXPECT_TRUE(player->sees("12345"));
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

TEST_F(AnimalBoardGame, AVideoBringsAKeyOnceADay)
{
    spendKeys();
    openBoard();
    show("video");
    tap("One more key");
    player->wait(3);
    EXPECT_EQ(now().keyAmount, 1);
    EXPECT_EQ(now().openAmount, AnimalBoard::freeKeys - 1);
    EXPECT_TRUE(player->sees("x1"));
    turnOver(tileWith(0));
    player->wait(4);
    player->tap("bottomBtn");
    player->wait(3);
    EXPECT_EQ(now().keyAmount, 0);
    EXPECT_FALSE(player->sees("One more key"));
    expectAgreement();
}

TEST_F(AnimalBoardGame, ANewBoardWaitsForWhoStillPlays)
{
    openBoard();
    const Instant former = now().refreshTime;
    turnOver(tileWith(rabbit));
    play(10);
    setUtcNow(former + 1s);
    player->waitToSee("Collect", 20);
    EXPECT_EQ(now().refreshTime, former);
    player->wait(2);
    tap("Collect");
    player->wait(5);
    EXPECT_EQ(now().refreshTime, former + 24h);
    EXPECT_EQ(now().openStageList.size(), 0);
    EXPECT_EQ(MaterialInvenCountByIndex(tracksOfRabbits), 21);
    show("new board");
    expectAgreement();
}

TEST_F(AnimalBoardGame, TellsOfKeysAndTimeWhileTheyAreTouched)
{
    openBoard();
    for (const auto& [place, told] : {std::pair("keyBG", "Each key opens"), {"timeBG", "new bushes grow"}})
    {
        const vec2 at = pixelOf(*world().find(place));
        player->game.input.press(leftButton, at);
        player->wait(0.3);
        EXPECT_TRUE(player->sees(told));
        show(told);
        player->game.input.release(leftButton, at);
        player->wait(0.3);
        EXPECT_FALSE(player->sees(told));
    }
}

// Those who draw animals see each at home without a board that hides it.
TEST_F(AnimalBoardGame, AHabitatIsTriedWithoutTheServer)
{
    constexpr int penguin = 5, fish = 905; // which it leaves
    openBoard();
    const auto screen = FindScreen<UIPanelAnimalDungeon>();
    for (const auto& [name, value] : {std::pair("testMode", int(AnimalManager::HABITAT)), {"testAnimalIndex", penguin}})
        std::ranges::find(classOf<UIPanelAnimalDungeon>().fields, name, &Field::name)->set(&*screen, value, {});
    asked("");
    turnOver(tileWith(rabbit));
    play(20);
    player->waitToSee("Collect", 20);
    EXPECT_EQ(asked("animalstage"), 0);
    EXPECT_GT(MaterialInvenCountByIndex(fish), 0);
}

using AnimalBoardAtMidnight = AtTheMoment<AnimalBoardGame>;

TEST_P(AnimalBoardAtMidnight, GivesWhatLiesThere)
{
    openBoard();
    const int tile = tileWith(0);
    const s_RewardItemData hidden = now().rewardList[size_t(tile)].rewardInfo;
    const Instant midnight = now().refreshTime;
    const Purse before = purse();
    press(midnight, [&] {
        turnOver(tile);
        player->wait(4);
        if (IsOpen(e_UiPanel_DGReward)) // or a new board has come before
            player->tap("bottomBtn");
        player->wait(3);
    });
    Purse gift;
    (hidden.reward_kind == e_RewardType::Gold ? gift.gold : gift.materials[hidden.reward_value]) = hidden.reward_amount;
    expectAllOrNothing(before, before + gift);
    setUtcNow(midnight + 10s);
    player->waitUntil([&] { return now().refreshTime == midnight + 24h; }, 10, "the new board");
    EXPECT_EQ(now().openStageList.size(), 0u);
    EXPECT_EQ(now().keyAmount, AnimalBoard::freeKeys);
}
INSTANTIATE_TEST_SUITE_P(Seconds, AnimalBoardAtMidnight, lastSeconds);

using AnimalBoardOnABadDay = OnABadDay<AnimalBoardGame>;

TEST_P(AnimalBoardOnABadDay, GivesAllOrNothing)
{
    const bool plays = day.mode == "animalstage";
    if (!plays)
        spendKeys();
    openBoard();
    if (plays)
    {
        turnOver(tileWith(rabbit));
        play(29);
    }
    const Purse before = purse();
    spoil([&] { plays ? player->tap("dgColliders/Touch") : player->tap("One more key"); });
    if (day.ending == BadDay::Late)
        player->wait(3);
    enter();
    expectAllOrNothing(before, before + Purse{.materials = {{tracksOfRabbits, plays ? 3 : 0}}});
    const int opened = purse() != before;
    openBoard();
    EXPECT_EQ(int(now().openStageList.size()), plays ? opened : AnimalBoard::freeKeys);
    if (plays)
        EXPECT_EQ(now().keyAmount, AnimalBoard::freeKeys - opened);
    else
        EXPECT_EQ(now().keyAmount, int(!now().adState));
}
INSTANTIATE_TEST_SUITE_P(Playing, AnimalBoardOnABadDay, badDaysOf("animalstage", "adreward"));

} // namespace
