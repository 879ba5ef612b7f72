/*
 * Plays through level-ups with a scripted player and checks what the screen shows, what the
 * player's own data holds and what the tables promise for a level. Tests set an account up,
 * usually re-enter the game, silence or choose the talk of a level, then earn experience and close
 * the feast. Experience is booked twice, once as a request to the server and once in the running
 * game, so the two sides can be held against one another. Several tests enter again at the end and
 * expect the same figures, which shows that a reward was neither lost nor paid a second time.
 */
#include "dungeon/stamina.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "events/places/event_object_tables.h"
#include "production/storehouse/material_tables.h"
#include "quests/levels/level_goals.h"
#include "quests/levels/level_requests.h"
#include "quests/levels/level_tables.h"
#include "quests/levels/level_up_icon.h"
#include "quests/levels/new_contents.h"
#include "server/heroes/expeditions.h"
#include "tests/play/bad_day.h"
#include "town/units/save_activity_requests.h"
#include "town/units/shop_tabs.h"
#include "town/units/unit_tables.h"
#include "town/views/unit_taps.h"
#include "tutorial/ui_conv.h"
#include "ui/open_screen.h"
#include "ui/plain_screen.h"
#include "ui/ui_main.h"

namespace
{

using namespace quillhaven;

// New levels as the player sees them, and that game and server agree on what they bring.
class NewLevels : public InTown
{
protected:
    // Compared as a whole, so one failed expectation prints the four figures together through the
    // stream operator instead of only the first that differs.
    struct Wealth
    {
        int64_t level, exp, gold, cash;
        bool operator==(const Wealth&) const = default;
        friend std::ostream& operator<<(std::ostream& out, const Wealth& w)
        {
            return out << "level " << w.level << ", " << w.exp << " experience, " << w.gold << " gold, " << w.cash;
        }
    };
    // Reads the running game's data, not the server's account; tests that care about what was kept
    // call this again after enter().
    static Wealth wealth()
    {
        const auto user = UserDataManager::Instance();
        return {user->UserLevel(), user->GetExp(), user->GetGold(), user->GetCash()};
    }

    // What is said when that level is reached; 0: nothing.
    static void teach(int level, int conversation)
    {
        // Changes the shared table in place and needs the level's row to exist, since the result
        // is dereferenced unchecked. Clearing tutorial as well leaves conv as the only thing set
        // here to follow the feast.
        LevelUp_Data& row = *_LevelUp_Data_DB.change(level);
        row.conv = conversation;
        row.tutorial = 0;
    }

    NewLevels() { server.welcomeDevelopers(true); }

    static void gainExp(int amount)
    {
        // The gain is queued, sent off, and then added locally. Both sides must get the same
        // amount: leave out either half and game and server would count different experience.
        Add_SaveActivity_List(e_RewardType::Exp, amount, 0);
        DBSend_Get_SaveActivity(e_SaveActivityType::NONE);
        UserDataManager::Instance()->AddExp(amount);
    }

    void celebrate()
    {
        player->waitToSee("Level up!", 10);
        player->waitToSee("Hooray!", 10);
        player->tap("Hooray!");
        player->wait(3);
    }

    // For moments when a feast may or may not come up, such as after entering again. Unlike
    // celebrate(), its absence is no failure here.
    void celebrateIfAsked()
    {
        player->wait(1.5);
        if (!player->sees("Level up!"))
            return;
        player->wait(5); // all of it is shown
        player->tap("Hooray!");
        player->wait(3);
    }
};

TEST_F(NewLevels, LongNamesStayOnTheirCards)
{
    constexpr float frame = 14; // at each side
    // Level 2 takes 12 experience and level 3 another 24, so this lands exactly on level 3 with
    // nothing left over.
    gainExp(12 + 24);
    player->waitToSee("Barley the elephant", 10);
    player->wait(3);
    show("level-cards");
    const auto cards = world().find("UIPanelLevelUp2")->getBelow<TouchUnitIconLV>();
    // Without this the loop below would pass even if hardly a card had been found.
    EXPECT_GT(cards.size(), 2);
    for (const auto& card : cards)
    {
        const auto name = card->object().child("nameLabel")->get<Label>();
        EXPECT_LE(name->printedSize().x, card->object().get<Sprite>()->width - 2 * frame) << name->text;
    }
}

TEST_F(NewLevels, TheEighthBringsTheBoardOfTheDay)
{
    constexpr int toTheEighth = 340;
    // The account is changed before entering, so that the game starts out with level 7 and the
    // board can be seen hidden first.
    changeAccount([](Account& account) { account.level = 7; });
    enter();
    const auto board = UiManager::Instance()->GetUiMainScript()->todayMission;
    EXPECT_FALSE(board->activeSelf());
    teach(8, 0);
    gainExp(toTheEighth);
    celebrate();
    EXPECT_TRUE(board->activeSelf());
}

TEST_F(NewLevels, SeveralLevelsAreOneFeast)
{
    constexpr int greeting = 1, bakery = 10010;
    teach(2, bakery);
    teach(3, greeting);
    // The same 20 stamina is taken on the server and, in the next line, in the game, because no
    // enter() follows to bring them together. With the gauge lowered, the refill on levelling up
    // becomes visible.
    server.change(me, [](Account& account) { account.part<Stamina>().take(20, account.level); });
    My<StaminaGauge>().AddUserHealthGage(-20);
    gainExp(12 + 24 + 5);
    celebrate();
    // 41 experience less 12 and 24 leaves 5 at level 3. Gold is the starting 1000 plus 100 for
    // level 2 and 150 for level 3; the last figure rises by one per level, from 100 to 102.
    const Wealth raised{3, 5, 1000 + 100 + 150, 102};
    EXPECT_EQ(wealth(), raised);
    EXPECT_EQ(My<StaminaGauge>().userNowHealthGage, Stamina::most(3));
    expectAgreement();
    // One tap on the feast was enough for two levels; a second feast would show here.
    EXPECT_FALSE(player->sees("Level up!"));
    for (const char* speaker : {"Otto", "Tansy"}) // each level has its say
    {
        player->waitToSee(speaker);
        listen();
    }
    enter();
    celebrateIfAsked();
    EXPECT_EQ(wealth(), raised);
}

TEST_F(NewLevels, RewardsWaitOnTheWayToTheNext)
{
    teach(2, 0);
    teach(3, 0);
    // Leaves 20 experience at level 3, enough to be offered a reward before level 4.
    gainExp(12 + 24 + 20);
    celebrate();
    player->waitToSee("On the way up", 10);
    player->waitToSee("Thank you!", 5);
    gainExp(5); // counts against the next mark, if there is one
    player->tap("Thank you!");
    player->wait(4);
    EXPECT_FALSE(player->sees("On the way up"));
    // The 20 and the later 5 make 25 experience, and the reward adds 140 gold once to the 1250
    // from the two levels.
    const Wealth paid{3, 25, 1250 + 140, 102};
    EXPECT_EQ(wealth(), paid);
    enter();
    player->wait(3);
    EXPECT_FALSE(player->sees("On the way up"));
    EXPECT_EQ(wealth(), paid);
}

// What is new at each level. A building comes once it is on sale, and a place once it stands in the town.
struct Novelties
{
    int level;
    std::vector<int> buildings, places;
};
// Levels 17, 18, 20 and 22 are left out on purpose of the check below: for a level without a row,
// BringWhatTheyPromise asks for a new material instead.
const Novelties novelties[] = {
    {2, {45, 41, 47}, {1}},          // wishing well, cow barn, dragon's board; old gate
    {3, {301, 615}, {120}},          // first elephant, wheel
    {4, {80, 635}, {115, 5}},        // school, three-day tree; expeditions, broken cart
    {5, {3, 9}, {}},                 // workbench, quarry
    {6, {82, 14, 15}, {96, 230}},    // academy, kitchen, creamery; crooked tower, the season's trail
    {7, {6, 10}, {}},                // hall of fame, orchard
    {8, {23, 32, 611}, {226, 4}},    // manor, market, museum; fairy ring, stranded boat
    {9, {43, 81, 610, 77}, {3, 87}}, // sheepfold, town hall, guild, whale; dry well
    {10, {16, 22, 302, 616}, {121}}, // weaver, town house, second elephant, season shop
    {11, {174, 612}, {101}},         // town shop, pier
    {12, {11, 35, 614}, {}},         // beehive, toymaker, trade house
    {13, {274}, {}},                 // brick tower
    {14, {613}, {}},                 // elves' exchange
    {15, {303}, {122}},              // third elephant
    {16, {74}, {}},                  // bandstand
    {19, {75, 76}, {}},              // string of lamps, reading tree
    {21, {78}, {}},                  // long table
    {23, {79, 85}, {}},              // pumpkin lantern, library
    {24, {470}, {}},                 // animals' board
};

TEST_F(NewLevels, BringWhatTheyPromise)
{
    const auto user = UserDataManager::Instance();
    for (int level = 2; level <= 24; ++level)
    {
        SCOPED_TRACE(level);
        teach(level, 0);
        // Earns just what is missing, so the level rises by one per round. The rounds build on
        // each other, which is why a wrong level ends the test at once.
        gainExp(int(user->GetExpMax() - user->GetExp()));
        celebrate();
        ASSERT_EQ(user->UserLevel(), level);
        const auto news = std::ranges::find(novelties, level, &Novelties::level);
        if (news == std::end(novelties))
        {
            EXPECT_TRUE(std::ranges::any_of(materialAllData, [=](const s_Material& made) {
                return made.level == level && !made.building.empty();
            })) << "a crop or a recipe";
            continue;
        }
        const auto opened = town()->LevelUpBuildingNameInfoList(level);
        // Only the first six entries count as the first page; the smaller of the two numbers keeps
        // the range inside a shorter list.
        const auto onFirstPage = std::min<std::ptrdiff_t>(std::ssize(opened), 6);
        for (const int building : news->buildings)
        {
            const FieldUnitShopData_DB* offer = _fieldUnitShop_DB.search(building);
            ASSERT_TRUE(offer) << building;
            EXPECT_EQ(offer->user_lv, level) << offer->name;
            // The shop value doubles as the expected count: with 1 the name must stand exactly
            // once on the first page, with 0 it must not be there.
            EXPECT_EQ(std::ranges::count(opened.begin(), opened.begin() + onFirstPage, offer->name,
                                         &s_StructNameInfo::str_name),
                      offer->shop)
                << offer->name;
        }
        for (const int place : news->places)
            EXPECT_EQ(eventObjAllData.find(place).user_level, level) << eventObjAllData.find(place).name;
    }
    expectAgreement();
}

TEST_F(NewLevels, TheFifthPutsItsRewardsOnTheHud)
{
    changeAccount([](Account& account) { account.level = 4; });
    enter();
    teach(5, 0);
    const auto user = UserDataManager::Instance();
    // Fetched after enter() and kept, so the same object is seen hidden at level 4 and shown at
    // level 5.
    const auto rewards = UiManager::Instance()->GetUiMainScript()->MotivateTrf();
    EXPECT_FALSE(rewards->active());
    gainExp(int(user->GetExpMax() - user->GetExp()));
    celebrate();
    player->waitUntil([&] { return rewards->active(); });
    player->wait(1); // the star that has brought them fades
    show("rewards-on-hud");
    tap("gMotivation");
    EXPECT_TRUE(IsOpen(e_UiPanel_LevelReward));
}

TEST_F(NewLevels, RewardsCallWhateverWasPutAwaySince)
{
    constexpr int bandstand = 11;
    changeAccount([](Account& account) { account.level = 24; });
    enter();
    const auto user = UserDataManager::Instance();
    const auto mark = UiManager::Instance()->GetUiMainScript()->MotivateTrf()->child("levelUpContentRewardIconObj");
    // Bound by reference, so the inserts and erasures below change the game's live goals rather
    // than a copy.
    auto& [goals, steps, rewarded, rewardedSteps] = My<LevelUpGoals>();
    for (const auto& [index, goal] : goals)
        if (goal.complete)
            rewarded.insert(index);
    for (const auto& [number, step] : steps)
        rewardedSteps.insert(number);
    user->CheckLevelUpContentReward();
    EXPECT_FALSE(mark->activeSelf());
    // Needs at least one complete goal, or there would be nothing to erase. One claimed goal
    // becomes unclaimed while one no longer complete counts as claimed, so comparing mere totals
    // could miss the reward; the mark must come from matching the goals themselves.
    rewarded.erase(rewarded.begin());
    rewarded.insert(bandstand); // it stands no more
    user->CheckLevelUpContentReward();
    EXPECT_TRUE(mark->activeSelf());
}

// The last level was higher once.
TEST_F(NewLevels, WhoeverStandsHigherStaysThere)
{
    changeAccount([](Account& account) {
        account.level = 30;
        account.exp = 15000;
    });
    enter();
    // 15000 and 9000 make 24000, which must be kept as plain experience with level 30 unchanged.
    gainExp(9000);
    player->wait(5);
    EXPECT_FALSE(player->sees("Level up!"));
    enter();
    EXPECT_EQ(wealth().level, 30);
    EXPECT_EQ(wealth().exp, 24000);
    EXPECT_EQ(takeReports(), std::vector<std::string>());
}

TEST_F(NewLevels, SellNoBuildingThatLeadsNowhere)
{
    changeAccount([](Account& account) { account.level = 24; });
    enter();
    for (const FieldUnitShopData_DB& offer : _fieldUnitShop_DB)
    {
        if (offer.shop == 0 || !IsForCastleLevel(offer.unit_att_type))
            continue;
        SCOPED_TRACE(offer.name);
        // A unit already in the town is used as it stands; others are put up at one fixed spot,
        // which the deletion at the end of the round frees for the next.
        if (!town()->FieldUnitByIndex(offer.unit_index))
            town()->CreateEventUnit_Active(offer.unit_index, {22, 0, -37}, 0, 1);
        const FieldUnitPtr unit = town()->FieldUnitByIndex(offer.unit_index);
        ASSERT_TRUE(unit);
        lookAt({unit->pos_x, unit->pos_z});
        AnswerTap(unit);
        player->wait(0.5);
        for (const auto& root : world().roots())
            for (const auto& screen : root->getBelow<PlainScreen>())
                EXPECT_FALSE(screen->counts());
        // A tap has to lead somewhere: either a panel is open or the building's name is on screen.
        EXPECT_TRUE(UiManager::Instance()->ActivePanelCount() > 0 || player->sees(offer.name));
        closeAll();
        town()->DeleteFieldUnit(unit);
    }
}

using NewLevelsOnABadDay = OnABadDay<NewLevels>;

TEST_P(NewLevelsOnABadDay, ArePaidOnce)
{
    spoil([this] {
        gainExp(14);
        celebrate();
    });
    // After a late answer the game simply goes on; the other endings are followed by a fresh
    // entry.
    if (day.ending != BadDay::Late)
        enter();
    celebrateIfAsked();
    // 14 experience less 12 leaves 2 at level 2, with one payment of 100 gold. The extra
    // parentheses keep the macro from splitting the braces at their commas.
    EXPECT_EQ(wealth(), (Wealth{2, 2, 1100, 101}));
}

INSTANTIATE_TEST_SUITE_P(Asking, NewLevelsOnABadDay, badDaysOf("userlevelup"));

} // namespace
