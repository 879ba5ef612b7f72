/*
 * Checks the rules of a guild raid with plain numbers: who is chosen to go, which grade the damage
 * earns, and how guilds without points are ranked.
 */
#include "guild/raid/raid_party.h"

#include "guild/raid/raid_global_tab.h"
#include "tests/user/passing_time.h"

namespace
{

using namespace quillhaven;

using Powers = std::vector<int>;

class RaidParty : public PassingTime
{
};

TEST_F(RaidParty, IsNoStrongerThanItTakes)
{
    struct Case
    {
        const char* what;
        Powers free;
        size_t places;
        int full, reached;
        Powers chosen;
    };
    // The second grade begins at seven tenths of the full 1000. In the third case 300 and 400 just
    // make 700, while in the last 100 and 50 fall short, so the strong ones are spared. With fewer
    // heroes than places, all go in the order given.
    for (const Case& one : {
             Case{"who is there goes", {900, 200}, 3, 1000, 0, {900, 200}},
             Case{"the best grade without the strongest", {900, 800, 500, 200}, 3, 1000, 300, {200, 500, 800}},
             Case{"only the second grade can be reached", {400, 300, 10, 5}, 2, 1000, 0, {300, 400}},
             Case{"neither can be: the weakest go", {100, 50, 40, 30}, 2, 1000, 0, {30, 40}},
         })
    {
        UserHeroes free;
        for (const int power : one.free)
            free.push_back({.grade = 1, .point_tot = power});
        Powers chosen;
        for (const s_UserHeroData& hero : ChooseForRaid(free, one.places, one.full, one.reached))
            chosen.push_back(hero.point_tot);
        EXPECT_EQ(chosen, one.chosen) << one.what;
    }
}

TEST_F(RaidParty, EarnsItsGradeFromSevenTenthsOn)
{
    EXPECT_EQ(RaidGrade(0, 101), 0);
    EXPECT_EQ(RaidGrade(69, 101), 1);
    // Seven tenths of 101 is 70.7, and the fraction is dropped, so 70 is already enough.
    EXPECT_EQ(RaidGrade(70, 101), 2);
    EXPECT_EQ(RaidGrade(101, 101), 3);
}

TEST_F(RaidParty, GuildsWithoutPointsShareTheLastPlace)
{
    std::vector<sGuildRaidGlobalData> guilds{
        {.rank = 1, .point = 120}, {.rank = 2, .point = 80}, {.rank = 3}, {.rank = 4}};
    ShareLastPlace(guilds);
    EXPECT_EQ(guilds[1].rank, 2);
    // The shared place is the best one among them, 3 and not 4.
    EXPECT_EQ(guilds[2].rank, 3);
    EXPECT_EQ(guilds[3].rank, 3);
}

} // namespace
