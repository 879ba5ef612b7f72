#include "server/guild/missions.h"

#include <algorithm>

#include <gtest/gtest.h>

#include "server/quests/deeds.h"

using namespace quillhaven;

namespace
{

// A guild that has to do without the player.
class GuildRaceTest : public testing::Test
{
protected:
    GuildRaceTest() : player{.guid = 5001, .nickname = "Me", .level = 12}
    {
        setUtcNow(start);
        joinGuild(player, *findStandingGuild(1, tables));
    }

    GuildRace& after(Duration time)
    {
        letMembersAct(player, tables, start + time);
        return ofGuild<GuildRace>(player);
    }

    static int running(const GuildRace& race)
    {
        return int(std::ranges::count_if(race.board, &RaceMission::isRunning));
    }

    const Folder tables{"content/tables"};
    const Instant start = readInstant("270301120000");
    Account player;
};

TEST_F(GuildRaceTest, KeepsThreeMembersBusyAndEndsInTheMiddle)
{
    for (int hour = 1; hour <= 70; ++hour)
    {
        const GuildRace& race = after(std::chrono::hours(hour));
        EXPECT_LE(running(race), 3);
        EXPECT_LT(race.taken(), missionsInRace);
    }
    const GuildRace& race = after(71h);
    EXPECT_GT(race.points, 1200);
    EXPECT_LT(race.points, 2600);
    EXPECT_GT(std::ranges::count_if(race.scores, [](const auto& score) { return score.second.dropped > 0; }), 0);
    EXPECT_EQ(race.results.size(), 0u);

    EXPECT_EQ(after(71h + 2min).results.size(), 1u);
    const RaceResult& result = race.results.back();
    EXPECT_GE(result.rank, 2);
    EXPECT_LE(result.rank, 7);
    EXPECT_EQ(result.boxes, 0) << "for a player who has done nothing";
    EXPECT_EQ(race.board.size(), 0u);

    EXPECT_GT(after(75h).board.size(), 0u);
    EXPECT_EQ(race.number, 1);
    EXPECT_LT(race.points, result.points / 2);
}

TEST_F(GuildRaceTest, CountsWhatThePlayerDoes)
{
    using enum eMissionKind;
    const struct
    {
        int mission;
        Deed deed;
        int done;
    } cases[] = {
        {1, {HARVESTING_SPECIAL_COUNT, 1, 4}, 4},
        {1, {HARVESTING_SPECIAL_COUNT, 2, 4}, 0},
        {1, {HARVESTING_SPECIAL_COUNT, 1, 99}, 24},
        {4, {STAGE_CLEAR, 1}, 1},
        {10, {DRAGON_TRADE}, 1},
        {11, {WHALE_ITEM_CARRY_COUNT}, 1},
        {12, {ELEPHANT_ITEM_CARRY_COUNT}, 1},
    };
    for (const auto& [mission, deed, done] : cases)
    {
        GuildRace& race = ofGuild<GuildRace>(player) = {.guild = player.part<Guild>().joined};
        race.board = {{.number = mission}};
        race.take(race.board[0], player.guid, tables, start, guildPeriodAt(player.part<Guild>(), start));
        race.own = mission;
        countDeed(player, tables, deed);
        EXPECT_EQ(race.board[0].done, done) << mission;
        EXPECT_EQ(race.points > 0, done == 24);
    }
}

TEST_F(GuildRaceTest, HearsOfTheLastSecondALittleLater)
{
    constexpr int trades = 10;
    for (const auto& [late, done] : {std::pair(3s, 1), {7s, 0}})
    {
        GuildRace& race = ofGuild<GuildRace>(player) = {.guild = player.part<Guild>().joined};
        race.board = {{.number = trades}};
        race.take(race.board[0], player.guid, tables, start, guildPeriodAt(player.part<Guild>(), start));
        race.own = trades;
        setUtcNow(readInstant(race.board[0].end) + late);
        countDeed(player, tables, {eMissionKind::DRAGON_TRADE});
        EXPECT_EQ(race.board[0].done, done);
    }
}

TEST_F(GuildRaceTest, LeavesTheMissionOfWhoeverGoesToOthers)
{
    GuildRace& race = after(5h);
    const auto taken = std::ranges::find_if(race.board, &RaceMission::isRunning);
    ASSERT_NE(taken, race.board.end());
    const int64_t who = taken->taker;
    sendAway(player.part<Guild>(), who);
    after(5h + 1min);
    EXPECT_NE(taken->taker, who);
}

} // namespace
