// The brick tower and its game, against the local server. PICTURES=/tmp ./test BrickTower keeps pictures there.
#include "core/game_time_manager.h"
#include "core/session.h"
#include "minigames/towerstack/tower_view.h"
#include "minigames/towerstack/ui_panel_tower_game.h"
#include "server/tower_game.h"
#include "tests/play/in_town.h"
#include "tests/play/videos.h"
#include "user/records/tower_game.h"

namespace
{

using namespace quillhaven;

class BrickTowerGame : public InTown
{
protected:
    static constexpr int brickTower = 274;

    BrickTowerGame()
    {
        prepare([](BrickTower&) {});
    }

    void prepare(const std::function<void(BrickTower&)>& change)
    {
        changeAccount([&](Account& account) {
            account.level = 13;
            account.cash = 100;
            account.town.units[9000] = {.guid = 9000, .kind = brickTower, .x = 13, .z = 45};
            auto& today = account.part<BrickTower>() = {};
            today.turnPage();
            change(today);
        });
        enter();
    }

    static const s_UserTowerGameData& now() { return My<s_UserTowerGameData>(); }
    static int64_t cash() { return UserDataManager::Instance()->GetCash(); }
    static TowerView& tower() { return *FindScreen<UIPanelTowerGame>()->object().getBelow<TowerView>().front(); }

    void openTower()
    {
        FieldInputManager::Instance()->OpenUnit(town()->FieldUnitByIndex(brickTower));
        player->waitUntil([] { return IsOpen(e_UiPanel_TowerGame); }, 10, "the tower's game");
        player->wait(0.5);
    }

    void drop(const std::function<bool(const HVBlockProperties& block, const HVBlockProperties& below)>& when)
    {
        player->waitUntil([&] { return when(tower().Active(), tower().Top()); }, 10, "a good moment");
        player->tap("touchZone");
        player->wait(0.3);
    }

    void land()
    {
        drop([](const auto& block, const auto& below) { return std::abs(block.Left() - below.Left()) < 0.12f; });
    }

    void miss()
    {
        drop([](const auto& block, const auto& below) { return block.Left() > below.Right() + 0.12f; });
        player->wait(0.5);
    }
};

TEST_F(BrickTowerGame, CallsAsTheWheelDoesOnceItStands)
{
    constexpr int wheel = 615;
    changeAccount([](Account& account) {
        const std::string soon = toText(utcNow() + std::chrono::minutes(1));
        account.town.units[9000].built = soon;
        account.town.units[9001] = {.guid = 9001, .kind = wheel, .x = 23, .z = 33, .built = soon};
    });
    enter();
    const FieldUnitPtr sites[]{town()->FieldUnitByGuid("9000"), town()->FieldUnitByGuid("9001")};
    for (const FieldUnitPtr& site : sites)
        EXPECT_FALSE(site->ItemBalloonBack_Prefab) << site->unit_index;
    setUtcNow(utcNow() + std::chrono::minutes(1));
    for (const FieldUnitPtr& site : sites)
    {
        player->waitUntil([&] { return site->pro_state == BUILDING_STATE_COMPLET_TOUCH; }, 10, "the finished site");
        site->CompleteBuilding(false);
        player->wait(0.5);
        EXPECT_TRUE(site->ItemBalloonBack_Prefab) << site->unit_index;
    }
}

TEST_F(BrickTowerGame, GrowsFloorByFloorAndPaysForTheTwentieth)
{
    openTower();
    show("tower");
    tap("Build!");
    player->pressBack(); // nobody leaves in the middle of it
    show("countdown");
    player->wait(3);
    land();
    show("landed");
    for (int floor = 3; floor <= 21; ++floor)
        land();
    EXPECT_TRUE(player->sees("21F"));
    show("playing");
    miss();
    EXPECT_TRUE(player->sees("21 F"));
    show("result");

    tap("Go on");
    tap("Yes, please!");
    EXPECT_EQ(cash(), 97);
    player->wait(3.5);
    EXPECT_TRUE(player->sees("20F"));
    miss();
    tap("Done");
    EXPECT_EQ(now().playCount, BrickTower::freePlays - 1);

    const int64_t former = gold();
    player->pressBack();
    EXPECT_TRUE(player->sees("still waiting"));
    show("reward");
    tap("Collect");
    player->wait(0.3);
    show("flight");
    player->wait(4);
    EXPECT_EQ(gold(), former + 200);
    EXPECT_TRUE(player->sees("1200"));
    show("collected");

    tap("rankBtn");
    player->wait(1);
    show("friends");
    tap("Everyone");
    EXPECT_TRUE(player->sees("21F"));
    show("everyone");
    player->pressBack();
    player->wait(1);
    player->pressBack();
    player->wait(1);
    EXPECT_EQ(UiManager::Instance()->ActivePanelCount(), 0);
    expectAgreement();

    enter();
    EXPECT_EQ(now().todayTopFloor, 21);
    EXPECT_EQ(now().playCount, BrickTower::freePlays - 1);
    EXPECT_EQ(now().rewardServerIndex, 1);
}

TEST_F(BrickTowerGame, StaysBelowItsRanksAsTheDayEnds)
{
    openTower();
    tap("rankBtn");
    player->wait(1);
    setUtcNow(now().gameResetTime + 4s);
    player->wait(3);
    player->pressBack();
    player->wait(1);
    EXPECT_TRUE(IsOpen(e_UiPanel_TowerGame));
    EXPECT_FALSE(player->sees("Everyone"));
}

TEST_F(BrickTowerGame, GoesOnWhereTheServersDayIsLate)
{
    openTower();
    server.takeReceived();
    GameTimeManager::Instance()->g_ServerTime = now().gameResetTime + 10s;
    player->wait(20);
    EXPECT_LE(asked("minigameinfo"), 4);
    tap("Build!");
    player->wait(3.5);
    land();
    EXPECT_TRUE(player->sees("2F"));
}

TEST_F(BrickTowerGame, CostsCashOrAVideoOnceTheFreeGamesAreOver)
{
    prepare([](BrickTower& today) { today.plays = 0; });
    bringVideos(*player);
    openTower();
    show("again");
    tap("Again");
    tap("Yes, please!");
    EXPECT_EQ(cash(), 95);
    player->wait(3.5);
    miss();
    tap("Done");
    tap("One more try");
    player->wait(4);
    land();
    miss();
    tap("Done");
    EXPECT_FALSE(player->sees("One more try"));
    EXPECT_EQ(now().todayTopFloor, 2);
    player->pressBack();
    player->wait(1);
    expectAgreement();
}

TEST_F(BrickTowerGame, BeginsItsNextLevelOnceYesterdaysRewardsAreTaken)
{
    prepare([](BrickTower& yesterday) {
        yesterday.top = floorsOfLevel;
        yesterday.topDay = toText(readInstant(yesterday.day) - 24h);
    });
    openTower();
    tap("Collect");
    player->waitUntil([] { return now().floorLevel == 2; }, 10, "the next level");
    expectAgreement();
}

// A game counts for its own day, though yesterday's reward still waiting when the player comes to build.
TEST_F(BrickTowerGame, TakesYesterdaysRewardBeforeTheFirstGame)
{
    prepare([](BrickTower& yesterday) {
        yesterday.top = 45;
        yesterday.topDay = toText(readInstant(yesterday.day) - 24h);
    });
    const int64_t before = gold(), diamonds = cash();
    openTower();
    tap("Build!");
    player->waitUntil([] { return now().todayTopFloor == 1; }, 10, "today's tower");
    player->wait(3);
    EXPECT_EQ(gold(), before + 200);
    EXPECT_EQ(cash(), diamonds + 1);
    tap("Build!");
    player->wait(3.5);
    land();
    miss();
    tap("Done");
    expectAgreement();
    enter();
    EXPECT_EQ(now().todayTopFloor, 2);
    EXPECT_EQ(now().playCount, BrickTower::freePlays - 1);
}

// The game that it brings is one of the old day.
TEST_F(BrickTowerGame, CountsAVideoForTheDayOnWhichItBegins)
{
    prepare([](BrickTower& today) { today.plays = 0; });
    TestVideos& videos = bringVideos(*player);
    videos.atOnce = false;
    openTower();
    tap("viewBtn");
    setUtcNow(now().gameResetTime + 10s);
    player->wait(3);
    videos.end(true);
    player->wait(4);
    miss();
    tap("Done");
    player->waitUntil([] { return now().playCount == BrickTower::freePlays; }, 10, "the new day");
    EXPECT_TRUE(now().adViewability) << "it has a video of its own";
    enter();
    EXPECT_TRUE(now().adViewability);
}

TEST_F(BrickTowerGame, BeginsItsNextLevelOnTheDayAfterTheLastFloor)
{
    openTower();
    tap("Build!");
    player->wait(3.5);
    land();
    tower().ScoreValue(floorsOfLevel); // after many more
    player->wait(0.5);
    EXPECT_TRUE(player->sees("TOWER REWARD"));
    show("top");
    tap("OK");
    EXPECT_TRUE(player->sees("as high as it can be today"));
    show("complete");

    tap("rotationBtn");
    show("turned");
    tap("Collect");
    player->wait(4);
    EXPECT_TRUE(player->sees("as high as it can be today"));
    tap("rotationBtn");
    setUtcNow(now().gameResetTime + 10s);
    player->waitToSee("101F", 20);
    player->wait(1); // more of what is new today
    EXPECT_EQ(now().floorLevel, 2);
    EXPECT_EQ(now().playCount, BrickTower::freePlays);
    show("next level");
    tap("gGuideBtn");
    player->wait(3);
    show("guide");
    expectAgreement();
}

} // namespace
