// The chests of expeditions: how rich they look, when they open, and what the player has then. PICTURES=/tmp ./test
// RewardChests keeps pictures there.
#include "data/game_data_manager.h"
#include "dungeon/dungeon_manager.h"
#include "dungeon/screens/board_panels.h"
#include "dungeon/stage/stage_reward_box_ani_script.h"
#include "heroes/user_heroes.h"
#include "production/storehouse/material_stock.h"
#include "server/heroes/expeditions.h"
#include "server/heroes/heroes.h"
#include "tests/play/bad_day.h"

namespace
{

using namespace quillhaven;

class RewardChests : public InTown
{
protected:
    static constexpr int board = 1;

    void open()
    {
        DungeonManager::Instance()->EventDungeonObjectTouch(dungeonBoardAllDataTable.find(board).eventObjectIndex);
        player->waitUntil([] { return FindOpenBoard() && FindOpenBoard()->nowBoardIndex == board; }, 10, "the board");
        player->wait(3);
    }

    // The first stage has succeeded when the player comes back.
    void win(
        int rank, const std::vector<Json>& rewards, const std::function<void(Account&)>& change = [](Account&) {})
    {
        open(); // now there are stages
        changeAccount([&](Account& account) {
            account.level = 12;
            StagePlace& place = account.part<Expeditions>().boards[board].places.at(0);
            place.outcome = StagePlace::Succeeded;
            place.end = "200101000000";
            place.delayEnd.clear();
            place.rank = rank;
            place.rewards = rewards;
            change(account);
        });
        enter();
        open();
    }

    void openChest()
    {
        player->tap("StageRewardBoxAni/TapArea");
        player->wait(5);
        player->pressBack();
        player->wait(4);
    }

    static Ref<StageRewardBoxAniScript> chest()
    {
        const auto all = FindOpenBoard()->object().getBelow<StageRewardBoxAniScript>();
        return all.empty() ? nullptr : all[0];
    }
};

const Json learning = {e_RewardType::Exp, 0, 10, 0}, coins = {e_RewardType::Gold, 0, 40, 0};

TEST_F(RewardChests, LookAsRichAsThePartyWasGood)
{
    for (const auto& [rank, model] : {std::pair(0, "Stage_Obj_RewardTreasureBox_001"),
                                      {1, "Stage_Obj_RewardTreasureBox_002"},
                                      {2, "Stage_Obj_RewardTreasureBox_003"}})
    {
        win(rank, {learning, coins});
        show(model);
        EXPECT_TRUE(world().find(model)) << rank;
        EXPECT_TRUE(player->sees("X 2"));
    }
}

TEST_F(RewardChests, OpenOnceAndMakeRoomForTheNextStage)
{
    win(2, {learning, coins});
    const int64_t before = UserDataManager::Instance()->GetGold();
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
    const int64_t after = UserDataManager::Instance()->GetGold();
    EXPECT_GE(after, before + 40);
    enter();
    EXPECT_EQ(UserDataManager::Instance()->GetGold(), after);
    open();
    EXPECT_FALSE(chest());
}

// Also that of a party which once found no way to open it and has waited there since.
TEST_F(RewardChests, OpenAtTheHighestLevel)
{
    constexpr int forCertainHeroes = 1;
    win(0, {learning, coins, coins}, [top = GameDataManager::Instance()->user_max_level](Account& account) {
        account.level = top;
        StagePlace& place = account.part<Expeditions>().boards[board].places.at(0);
        place.requirement = forCertainHeroes;
        place.heroes = {1, 2};
    });
    const int64_t wealth = gold(), exp = UserDataManager::Instance()->GetExp();
    EXPECT_EQ(GetDungeonUseHero(1), HERO_ON_EXPEDITION);
    openChest();
    EXPECT_FALSE(chest());
    EXPECT_GE(gold(), wealth + 40);
    EXPECT_GE(UserDataManager::Instance()->GetExp(), exp + 10);
    EXPECT_NE(GetDungeonUseHero(1), HERO_ON_EXPEDITION);
    expectAgreement();
}

TEST_F(RewardChests, GiveAllGoodsHoweverFullTheStorehouseIs)
{
    constexpr int wheat = 1, many = 5000;
    win(0, {learning, {e_RewardType::Mater, wheat, many, 0}});
    const int before = MaterialInvenCountByIndex(wheat);
    openChest();
    EXPECT_FALSE(chest());
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), before + many);
    enter();
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), before + many);
}

// Who finds no room waits in the chest. All else is the player's, and the party goes home.
TEST_F(RewardChests, KeepWhoHasBeenRescuedUntilThereIsRoom)
{
    constexpr int guard = 1, rescued = 11;
    const auto user = UserDataManager::Instance;
    const auto isHome = [&] {
        return std::ranges::count(My<HeroList>().userHeroAllData, rescued, &s_UserHeroData::heroIndex) > 0;
    };
    win(0, {learning, {e_RewardType::Character, rescued, 1, 0}, coins}, [](Account& account) {
        auto& heroes = account.part<Heroes>();
        while (heroes.hasRoomFor(1))
            heroes.add(guard, 1, true);
        account.part<Expeditions>().boards[board].places.at(0).heroes = {1, 2};
    });
    const int64_t wealth = gold(), exp = user()->GetExp();
    openChest();
    const int64_t richer = gold();
    EXPECT_GE(richer, wealth + 40);
    EXPECT_GT(user()->GetExp(), exp);
    EXPECT_TRUE(player->sees("X 1"));
    show("chest_waits");
    for (int day = 0; day < 2; ++day)
    {
        EXPECT_FALSE(isHome());
        EXPECT_EQ(GetDungeonUseHero(1), HERO_IDLE);
        player->tap("StageRewardBoxAni/TapArea");
        player->wait(2);
        EXPECT_TRUE(player->sees("enough room for these"));
        enter();
        open();
    }

    changeAccount([](Account& account) { account.part<Heroes>().slots += 5; });
    enter();
    open();
    openChest();
    EXPECT_FALSE(chest());
    EXPECT_TRUE(isHome());
    EXPECT_EQ(gold(), richer);
    enter();
    EXPECT_TRUE(isHome());
    EXPECT_EQ(gold(), richer);
    open();
    EXPECT_FALSE(chest());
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

TEST_P(ChestsOnABadDay, LeadBackIntoALivingTown)
{
    win(2, {learning, coins});
    spoil([this] { take(); });
    enter();
    open();
    player->wait(3); // an empty one goes by itself
    if (chest())
        take();
    player->wait(3);
    EXPECT_FALSE(chest());
    expectAgreement();
}

INSTANTIATE_TEST_SUITE_P(Asking, ChestsOnABadDay, badDaysOf("stagereward", "rewardstage"));

} // namespace
