/*
 * Plays the inn's hiring with tiny hero tables: who is offered, for how long, and which jobs the
 * player has few heroes for. MakeInnHeroData fills the offer in InnVisitors and sets its end, and
 * StartComputeInnSystem then lets passing time replace it. The random draw is also called
 * directly, often enough to measure its chances.
 */
#include "heroes/inn/inn_hiring.h"

#include <set>

#include "data/game_data_manager.h"
#include "engine/random.h"
#include "engine/ui/panel.h"
#include "heroes/hero_tables.h"
#include "heroes/inn/ui_panel_inn_main_script.h"
#include "heroes/user_heroes.h"
#include "tests/user/passing_time.h"
#include "ui/open_screen.h"

namespace
{

using namespace quillhaven;

class InnHiringTest : public PassingTime
{
protected:
    InnHiringTest()
    {
        const auto constants = GameDataManager::Instance();
        // The chances add up to 99 and have no entry for grade 5. The waiting times do have one,
        // 999 against 10 for the other grades.
        constants->hero_hire_grade = {50, 30, 15, 4};
        constants->hero_hire_waittime = {10, 10, 10, 10, 999};
    }
};

TEST_F(InnHiringTest, ChancesDecideOnTheGrade)
{
    // A fixed seed gives the same draws in every run.
    seedRandom(1);
    charAllDataTable.loadText(R"([{"index": 1, "grade": 1, "employ": 1}, {"index": 2, "grade": 2, "employ": 1},
                                  {"index": 3, "grade": 3, "employ": 1}, {"index": 4, "grade": 4, "employ": 1},
                                  {"index": 5, "grade": 5, "employ": 1}, {"index": 6, "grade": 1}])");
    std::array<int, 7> drawn{};
    // 9900 draws make round numbers of chances that sum to 99: 9900 * 50 / 99 is 5000, and 9900 *
    // 4 / 99 is 400. The tolerances are about five standard deviations or more.
    for (int draw = 0; draw < 9900; ++draw)
    {
        // The list is made anew so that each draw has the same heroes to choose from.
        MakeNotBuyHeroListByMyLevel();
        ++drawn[GetIndexNotBuyHerListByRule()];
    }
    EXPECT_NEAR(drawn[1], 5000, 250);
    EXPECT_NEAR(drawn[2], 3000, 250);
    EXPECT_NEAR(drawn[3], 1500, 200);
    EXPECT_NEAR(drawn[4], 400, 120);
    // Hero 5 has a grade without a chance, and hero 6 has no employ value.
    EXPECT_EQ(drawn[5] + drawn[6], 0);
}

TEST_F(InnHiringTest, WhoeverIsLeftComesWhenNobodyHasTheGrade)
{
    charAllDataTable.loadText(R"([{"index": 5, "grade": 5, "employ": 1}, {"index": 6, "grade": 5, "employ": 1}])");
    MakeInnHeroData();
    // No grade with a chance has a hero here, so the two of grade 5 fill the offer. After them a
    // further draw finds nobody and returns 0.
    EXPECT_EQ(My<InnVisitors>().userInnCharData.hero_index, (std::vector{5, 6}));
    EXPECT_EQ(GetIndexNotBuyHerListByRule(), 0);

    EXPECT_TRUE(SetBuyHero_userInnCharData(6, 1));
    EXPECT_EQ(GetInnHireStateByCharIndex(6), 1);
    // Hero 7 isn't on offer, so there is nothing to change.
    EXPECT_FALSE(ChangeInnHeroDataByCharIndex(7, 5));
    MakeInnHeroData();
    EXPECT_EQ(GetInnHireStateByCharIndex(6), 1) << "the offer stays";
    EXPECT_EQ(My<InnVisitors>().s_NotBuyHeroIndexData.size(), 2u);
}

TEST_F(InnHiringTest, TheOfferChangesAfterAWhileButNotWhileThePlayerDecides)
{
    const auto screens = UiManager::Instance();
    world().create("UI Root").add<UIRoot>();
    InnVisitors& board = My<InnVisitors>();
    charAllDataTable.loadText(R"([{"index": 1, "grade": 1, "employ": 1}])");
    MakeInnHeroData();
    // The one hero has grade 1, whose waiting time is 10 seconds.
    const Instant end = in(10);
    EXPECT_EQ(board.userInnCharData.rest_DateTime, end);
    StartComputeInnSystem(); // the server has told the offer again
    pass(8);
    OpenScreen<UIPanelInnMainScript>();
    const auto question = screens->GetUIPanelGameObjectActive(e_UiPanel_HVPopupNew);
    // The clock is now at 12, past the end at 10, but the open popup holds the change back.
    pass(4);
    EXPECT_EQ(board.userInnCharData.rest_DateTime, end);
    screens->CloseUiPanelGameObj(question);
    pass(3);
    // At second 15 this asks for an end after 20, which the old one at 10 can't meet. The inn's
    // screen is still open, so it was the popup that held things up.
    EXPECT_GT(board.userInnCharData.rest_DateTime, in(5));
}

TEST_F(InnHiringTest, TheRarestJobsAreThoseWithTheFewestHeroes)
{
    heroJobAllData.loadText("[[1, \"\", [], 0], [2, \"\", [], 0], [3, \"\", [], 0], [4, \"\", [], 0]]");
    // Equal counts keep the order of the table. In the third case job 1 has two heroes, 3 has one,
    // 2 has one through extraJob and 4 has none, which gives 4, 2, 3; job 9 isn't in the table.
    // With four heroes each, no job counts as rare and the places are filled with 0.
    const std::tuple<std::vector<int>, int, std::vector<int>> cases[] = {
        {{}, 0, {1, 2, 3}},
        {{1, 2, 3, 4}, 0, {1, 2, 3}},
        {{1, 1, 3, 9}, 2, {4, 2, 3}},
        {{1, 1, 1, 1, 2, 2, 2, 2, 3, 3, 3, 3, 4, 4, 4, 4}, 0, {0, 0, 0}},
    };
    for (const auto& [jobs, extraJob, rarest] : cases)
    {
        My<HeroList>().userHeroAllData.clear();
        for (const int job : jobs)
            My<HeroList>().userHeroAllData.push_back({.job = job});
        EXPECT_EQ(SmallAmountUserHeroJobIndex(extraJob), rarest);
    }
}

} // namespace
