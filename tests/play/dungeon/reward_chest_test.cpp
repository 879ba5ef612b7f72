// The chests of expeditions: how rich they look, when they open, and what the player has then. PICTURES=/tmp ./test
// RewardChests keeps pictures there.
#include "data/game_data_manager.h"
#include "dungeon/dungeon_manager.h"
#include "dungeon/screens/board_panels.h"
#include "dungeon/stage/stage_reward_box_ani_script.h"
#include "engine/ui/label.h"
#include "heroes/user_heroes.h"
#include "production/storehouse/material_stock.h"
#include "server/heroes/expeditions.h"
#include "server/heroes/heroes.h"
#include "social/trade_house/block_trade.h"
#include "tests/play/bad_day.h"

namespace
{

using namespace quillhaven;

class RewardChests : public InTown
{
protected:
    static constexpr int board = 1, guard = 1, archer = 2;
    static constexpr int edgeOfTheWoods = 201, needed = 40;

    void open()
    {
        DungeonManager::Instance()->EventDungeonObjectTouch(dungeonBoardAllDataTable.find(board).eventObjectIndex);
        player->waitUntil([] { return FindOpenBoard() && FindOpenBoard()->nowBoardIndex == board; }, 10, "the board");
        player->wait(3);
    }

    // Somebody goes where these rewards wait, and comes back.
    void win(
        const Hero& hero, const std::vector<Json>& rewards,
        const std::function<void(Account&)>& change = [](Account&) {})
    {
        changeAccount([&](Account& account) {
            account.level = 12;
            account.part<Heroes>().owned = {{1, hero}};
            account.part<Expeditions>().boards[board] = {.places = {{.stage = edgeOfTheWoods, .rewards = rewards}}};
            change(account);
        });
        enter();
        open();
        send();
        setUtcNow(stage().stageEndTime_DateTime + 2s);
        player->waitUntil([] { return bool(chest()); }, 10, "the chest");
        player->wait(1);
    }

    void send()
    {
        tap("readyBtn");
        player->wait(1);
        tap("Choose for me");
        player->wait(2);
        promise = world().find("rewardTitleLabel")->get<Label>()->text;
        tap("intoBtn");
        player->waitUntil([] { return IsOpen(e_UiPanel_DGBoardStartStageAni); }, 10, "the run");
        player->waitUntil([] { return !IsOpen(e_UiPanel_DGBoardStartStageAni); }, 20, "the woods");
        player->wait(2);
    }

    void openChest()
    {
        player->tap("StageRewardBoxAni/TapArea");
        player->wait(5);
        player->pressBack();
        player->wait(4);
    }

    static const s_UserDungeonStageData& stage()
    {
        return DungeonManager::Instance()->GetUserDungeonBoardStageDataBySlotIndex(board, 0);
    }
    static Ref<StageRewardBoxAniScript> chest()
    {
        const auto all = FindOpenBoard()->object().getBelow<StageRewardBoxAniScript>();
        return all.empty() ? nullptr : all[0];
    }

    std::string promise; // of the gauge, before they set out
};

const Json learning = {e_RewardType::Exp, 0, 1, 0}, coins = {e_RewardType::Gold, 0, 40, 0};
const Hero beginner{.kind = 1, .points = 19}; // who just misses the fine rewards
const Purse plainChest{.gold = 40, .exp = 2}; // at this level

// What they carry and what they are good at counts on the way as it does on the gauge.
TEST_F(RewardChests, AreAsRichAsThePartyWasStrong)
{
    constexpr int captain = 7; // stronger by six in a hundred
    constexpr int shieldAndBow = 33;
    const struct
    {
        Hero hero;
        const char* promise;
        const char* chest;
    } cases[] = {
        {{.kind = guard, .points = needed / 4}, "Rewards", "Stage_Obj_RewardTreasureBox_001"},
        {{.kind = guard, .points = needed / 2}, "Fine rewards", "Stage_Obj_RewardTreasureBox_002"},
        {{.kind = guard, .points = needed - 1}, "Fine rewards", "Stage_Obj_RewardTreasureBox_002"},
        {{.kind = guard, .points = needed - shieldAndBow, .weapons = {1, 2}},
         "Splendid rewards",
         "Stage_Obj_RewardTreasureBox_003"},
        {{.kind = captain, .points = needed - 3}, "Splendid rewards", "Stage_Obj_RewardTreasureBox_003"},
    };
    for (const auto& [hero, promised, model] : cases)
    {
        SCOPED_TRACE(std::to_string(hero.points) + ", " + promised);
        win(hero, {learning, coins});
        show(model);
        EXPECT_EQ(promise, promised);
        EXPECT_TRUE(world().find(model));
        EXPECT_TRUE(player->sees("X 2"));
    }
}

TEST_F(RewardChests, AreNotFoundByWhoIsFarTooWeak)
{
    changeAccount([](Account& account) {
        account.level = 12;
        account.part<Heroes>().owned = {{1, {.kind = guard, .points = needed / 4 - 1}}};
        account.part<Expeditions>().boards[board] = {.places = {{.stage = edgeOfTheWoods, .rewards = {coins}}}};
    });
    enter();
    const Purse before = purse();
    open();
    tap("readyBtn");
    player->wait(1);
    tap("Choose for me");
    player->wait(2);
    show("weak_1_chosen");
    EXPECT_FALSE(world().find("rewardTitleLabel")) << "a promise";
    EXPECT_TRUE(player->sees("they'd come home with nothing"));
    tap("intoBtn");
    player->waitUntil([] { return PlayOf(stage()) == e_StagePlay::Playing; }, 10, "the woods");
    player->wait(5);
    setUtcNow(stage().stageEndTime_DateTime + 2s);
    player->waitUntil([] { return PlayOf(stage()) == e_StagePlay::Failed; }, 10, "their return");
    player->wait(1);
    show("weak_2_back");
    EXPECT_FALSE(chest());
    tap("HVDGStageThreePrefabNew/TouchArea");
    player->wait(1);
    show("weak_3_guide");
    EXPECT_TRUE(IsOpen(e_UiPanel_UserGuide));
    closeAll();
    open();
    show("weak_4_next");
    EXPECT_EQ(PlayOf(stage()), e_StagePlay::Ready);
    EXPECT_EQ(purse(), before);
    expectAgreement();
}

TEST_F(RewardChests, OpenOnceAndMakeRoomForTheNextStage)
{
    win(beginner, {learning, coins});
    const Purse before = purse();
    player->tap("StageRewardBoxAni/TapArea");
    player->wait(0.6);
    show("chest_open");
    EXPECT_FALSE(IsOpen(e_UiPanel_DGReward)); // first there is light
    player->wait(4);
    show("chest_rewards");
    ASSERT_TRUE(IsOpen(e_UiPanel_DGReward));
    player->pressBack();
    player->wait(4);
    EXPECT_FALSE(chest());
    EXPECT_FALSE(DungeonManager::Instance()->rewardBoxOpen);
    expectAgreement();
    enter();
    EXPECT_EQ(purse(), before + plainChest);
    expectAgreement();
    open();
    EXPECT_FALSE(chest());
}

// Who leaves the game with the rewards before their eyes has them, and nobody deals out others.
TEST_F(RewardChests, AreThePlayersOnceTheyAreSeen)
{
    const Json beyondReach = {e_RewardType::Gold, 0, 1000, 0};
    win(beginner, {learning, coins, coins, beyondReach});
    const Purse before = purse();
    player->tap("StageRewardBoxAni/TapArea");
    player->waitUntil([] { return IsOpen(e_UiPanel_DGReward); }, 10, "the rewards");
    enter();
    EXPECT_EQ(purse(), before + plainChest + Purse{.gold = 40});
    EXPECT_NE(PlayOf(stage()), e_StagePlay::Succeeded) << "the HUD promises a chest";
    open();
    EXPECT_FALSE(chest());
    EXPECT_EQ(GetDungeonUseHero(1), HERO_IDLE);
}

TEST_F(RewardChests, LetThePartyRestForAFifthOfItsWay)
{
    constexpr int fiveMinutes = 202;
    win(beginner, {learning, coins},
        [](Account& account) { account.part<Expeditions>().boards[board].places.at(0).stage = fiveMinutes; });
    openChest();
    const Instant home = utcNow();
    const auto choose = [&](Duration later) {
        setUtcNow(home + later);
        player->wait(1);
        tap("heroPointLabel");
        return SelectDungeonUserHeroDataList().size();
    };
    tap("readyBtn");
    player->wait(1);
    EXPECT_EQ(choose(55s), 0);
    EXPECT_TRUE(player->sees("Still resting"));
    EXPECT_EQ(choose(61s), 1);
    tap("intoBtn");
    player->wait(5);
    EXPECT_GT(stage().stageEndTime(), 0);
}

// Also where a party stands with it that once found no way to open it.
TEST_F(RewardChests, OpenAtTheHighestLevel)
{
    win(beginner, {learning, coins, coins},
        [top = GameDataManager::Instance()->user_max_level](Account& account) { account.level = top; });
    const Purse before = purse();
    openChest();
    EXPECT_FALSE(chest());
    EXPECT_EQ(purse().gold, before.gold + 80);
    EXPECT_GT(purse().exp, before.exp);
    EXPECT_NE(GetDungeonUseHero(1), HERO_ON_EXPEDITION);
    expectAgreement();
}

TEST_F(RewardChests, StayShutUntilTheStorehouseHasRoom)
{
    const auto fill = [this](int free) {
        const int room = WareMaterialRestCount() - free;
        changeAccount([room](Account& account) { account.materials[wheat] += room; });
        enter();
        open();
    };
    win(beginner, {learning, {e_RewardType::Mater, wheat, 20, 0}});
    fill(19);
    const Purse before = purse();
    player->tap("StageRewardBoxAni/TapArea");
    player->wait(2);
    show("storehouse-full");
    EXPECT_TRUE(player->sees("storehouse"));
    EXPECT_TRUE(chest());
    player->pressBack();
    EXPECT_EQ(purse(), before);

    fill(20);
    openChest();
    EXPECT_FALSE(chest());
    EXPECT_EQ(WareMaterialRestCount(), 0);
    expectAgreement();
}

class RescuedHeroes : public RewardChests
{
protected:
    static constexpr int rescued = 11;

    static bool isHome()
    {
        return std::ranges::count(My<HeroList>().userHeroAllData, rescued, &s_UserHeroData::heroIndex) > 0;
    }
    static void fill(Account& account)
    {
        auto& heroes = account.part<Heroes>();
        heroes.next = 2;
        while (heroes.hasRoomFor(1))
            heroes.add(64, 1, true); // who stays at home
    }
    void expectToComeOnceThereIsRoom(const Purse& after)
    {
        player->tap("StageRewardBoxAni/TapArea");
        player->wait(2);
        EXPECT_TRUE(player->sees("enough room for these"));
        EXPECT_FALSE(isHome());
        changeAccount([](Account& account) { account.part<Heroes>().slots += 1; });
        enter();
        open();
        openChest();
        EXPECT_FALSE(chest());
        EXPECT_TRUE(isHome());
        EXPECT_EQ(purse(), after);
        enter();
        EXPECT_TRUE(isHome());
        EXPECT_EQ(purse(), after);
        open();
        EXPECT_FALSE(chest());
    }
};

TEST_F(RescuedHeroes, WaitInTheChestWithAllElse)
{
    win(beginner, {learning, {e_RewardType::Character, rescued, 1, 0}, coins}, fill);
    expectToComeOnceThereIsRoom(purse() + plainChest);
}

// Once the chest gave all else at once, and the party went home.
TEST_F(RescuedHeroes, AreStillInAChestThatIsHalfEmpty)
{
    win(beginner, {learning, {e_RewardType::Character, rescued, 1, 0}, coins}, fill);
    changeAccount([](Account& account) {
        StagePlace& place = account.part<Expeditions>().boards.at(board).places.at(0);
        place.rewards[0][3] = place.rewards[2][3] = 1;
        place.keepsHero = true;
        place.heroes.clear();
    });
    enter();
    open();
    expectToComeOnceThereIsRoom(purse());
}

class ChestsOnABadDay : public OnABadDay<RewardChests>
{
protected:
    void take()
    {
        player->tap("StageRewardBoxAni/TapArea");
        player->wait(5);
        if (!IsOpen(e_UiPanel_HVPopupError))
            player->pressBack();
        player->wait(1);
    }
};

TEST_P(ChestsOnABadDay, AreOpenedOnce)
{
    win(beginner, {learning, coins});
    const Purse before = purse();
    spoil([this] { take(); });
    enter();
    expectAllOrNothing(before, before + plainChest);
    open();
    player->wait(3); // an empty one goes by itself
    if (chest())
        take();
    player->wait(3);
    EXPECT_FALSE(chest());
    EXPECT_EQ(purse(), before + plainChest);
    expectAgreement();
}

INSTANTIATE_TEST_SUITE_P(Asking, ChestsOnABadDay, badDaysOf("stagereward", "rewardstage"));

} // namespace
