#include "server/events/ranking.h"

#include "server/guild/hall.h"
#include "server/neighbours.h"
#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

struct RankingTest : ServerTest
{
    RankingTest() { settleNeighbours(accounts, tables); }

    int placeOf(Account& player, int64_t points, Ranking ranking = Ranking::Rivals)
    {
        return placeInRanking({none, player, accounts, tables, none}, ranking, season, points);
    }

    const Folder tables{"content/tables"};
    const RunningEvent season = eventAt(tables, nextStart(tables, EventType::Season, 1, *parseInstant("270101000000")));
    const Answer none;
    Accounts accounts{""};
};

TEST_F(RankingTest, NeighboursGainPointsUntilTheEventEnds)
{
    for (const RunningEvent& event : {season, eventAt(tables, season.end + 24h)})
        for (const Neighbour& who : neighbours(tables))
        {
            int64_t last = 0;
            for (Instant now = event.start; now <= event.end; now += 6h)
            {
                const int64_t points = pointsOfNeighbour(tables, who, event, now);
                EXPECT_GE(points, last) << who.name.eng << " at " << toText(now);
                last = points;
            }
            EXPECT_EQ(pointsOfNeighbour(tables, who, event, event.start), 0) << who.name.eng;
            EXPECT_GT(last, 0) << who.name.eng;
        }
}

TEST_F(RankingTest, WhoDoesMoreComesFurther)
{
    Account& player = accounts.add("somebody");
    setUtcNow(season.end);
    EXPECT_EQ(placeOf(player, 0), 0);
    const int idle = placeOf(player, 1), busy = placeOf(player, 15);
    EXPECT_EQ(idle, 15) << "behind all rivals";
    EXPECT_TRUE(1 < busy && busy < idle) << busy;
    EXPECT_EQ(placeOf(player, 1000), 1);
    EXPECT_GT(placeOf(player, 1, Ranking::World), idle);
}

TEST_F(RankingTest, PlayersStayAheadOfOthersWhoAskLater)
{
    Account &first = accounts.add("first"), &second = accounts.add("second");
    setUtcNow(season.end + 1h);
    EXPECT_EQ(placeOf(first, 1001, Ranking::World), 1);
    EXPECT_EQ(placeOf(second, 1000, Ranking::World), 2);
}

TEST_F(RankingTest, AGuildsMembersAreRankedAmongThemselves)
{
    constexpr int guild = 3, seasons = 1;
    const int64_t me = signIn(beNew()).at(0);
    const StandingGuild& joined = standingGuilds(tables).front();
    server.change(me, [&](Account& player) { joinGuild(player, joined); });
    setUtcNow(season.end - 1h);
    const Json rows = ask("minigameranknew", {0, guild, seasons, season.index}).at(1);
    EXPECT_EQ(rows.size(), joined.members.size());
    for (const Json& row : rows)
        EXPECT_EQ(row.at(5).at(0), joined.name.eng);
}

TEST_F(RankingTest, IsToldWhileTheEventIsOn)
{
    constexpr int world = 1, seasons = 1;
    signIn(beNew());
    setUtcNow(season.start + 3 * 24h);
    const Json all = ask("minigameranknew", {0, world, seasons, season.index});
    ASSERT_EQ(all.at(0), world);
    EXPECT_EQ(all.at(1).size(), neighbours(tables).size());
    EXPECT_EQ(all.at(2), Json::array()) << "without points there is no place";
    for (size_t i = 1; i < all.at(1).size(); ++i)
    {
        EXPECT_GE(all.at(1).at(i - 1).at(3), all.at(1).at(i).at(3));
        EXPECT_EQ(all.at(1).at(i).at(4), i + 1);
    }
    EXPECT_TRUE(ask("minigameranknew", {0, world, seasons, 99}).at(1).empty());
}

} // namespace
