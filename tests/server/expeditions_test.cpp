#include <cmath>

#include "engine/time_values.h"
#include "net/check_value.h"
#include "server/account.h"
#include "server/heroes/expeditions.h"
#include "server/modes.h"
#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;
using Json = engine::Json;

class ExpeditionModes : public ServerTest
{
protected:
    Json stage(int board, size_t slot) { return ask("stagelist", {player, board}).at(4).at(slot); }

    // The whole party goes, as strong as it is.
    Json enter(int board, int slot)
    {
        Json heroes = Json::array();
        for (const Json& hero : ask("myhero", {player}))
            if (heroes.size() < 4 && hero[5] == 0 && readInstant(hero[7].get<std::string>()) <= utcNow())
                heroes.push_back(std::to_string(hero[0].get<int>()));
        return ask("enterstage", {player, board, slot, heroes, 100, 30, 0, 0, 0, 0});
    }

    void waitFor(const Json& end) { setUtcNow(readInstant(end.get<std::string>()) + 6s); }

    Json settle(int board, int slot, bool givesUp = false)
    {
        return ask("rewardstage", {player, board, slot}, {std::to_string(++lastRequest), "1", givesUp ? "1" : "0"});
    }

    const std::string account = beNew();
    const Json player = signIn(account).at(0);
};

TEST(Stamina, GrowsUpToWhatTheLevelAllows)
{
    setUtcNow(*toInstant({2026, 12, 24, 18, 0, 0}));
    for (const auto& [level, most] : {std::pair{1, 30}, {19, 30}, {60, 36}})
    {
        Stamina stamina;
        stamina.fill(level);
        EXPECT_EQ(stamina.points, most);
        EXPECT_TRUE(stamina.take(most, level));
        setUtcNow(utcNow() + 24h);
        stamina.grow(level);
        EXPECT_EQ(stamina.points, most);
    }
}

TEST_F(ExpeditionModes, AreWonOnceAndMakeRoomForTheNextStage)
{
    const Json before = stage(1, 0);
    ask("instantdone", {player, 1, 0, 0, 0, std::string(checkText) + std::to_string(FirstCheckNumber(player)), 0});
    EXPECT_EQ(stage(1, 0), before) << "ended before it began";
    const Json way = enter(1, 0);
    ASSERT_EQ(way.size(), 7u) << way;
    EXPECT_EQ(way[3], 1) << "too weak";
    EXPECT_TRUE(enter(1, 0).empty()) << "entered twice";
    EXPECT_TRUE(settle(1, 0).empty()) << "settled on the way";

    waitFor(way[2]);
    EXPECT_TRUE(settle(1, 0).empty()) << "the rewards were forgotten";
    ask("stagereward", {player, 1, 0, {"1", "1", "1"}, 0});
    const Json lines = stage(1, 0)[7];
    EXPECT_EQ(lines[0][3], 1);
    EXPECT_EQ(lines[2][3], 1);
    EXPECT_EQ(lines[3][3], 0);

    const Json settled = settle(1, 0);
    ASSERT_EQ(settled.size(), 7u);
    EXPECT_NE(settled[2][1], before[0]) << "the same stage again";
    EXPECT_EQ(settled[3], 1) << "counts for the reward of the day";
    for (const Json& hero : ask("myhero", {player}))
        EXPECT_EQ(hero[5], 0) << "still on the way";
}

// Whatever the game claims: the server reckons with the heroes themselves.
TEST_F(ExpeditionModes, BringNoMoreThanTheyAreWorth)
{
    const Instant noon = utcNow();
    setUtcNow(noon);
    const std::string hero = std::to_string(ask("myhero", {player})[0][0].get<int>()); // as strong as half the way asks
    const Json way = ask("enterstage", {player, 1, 0, {hero, hero, hero}, 100, 30, 0, 9999, 2, 1000});
    ASSERT_EQ(way.size(), 7u) << way;
    EXPECT_EQ(way[2], toText(noon + 60s));
    EXPECT_EQ(way[5], 1) << "fine rewards";
    EXPECT_EQ(way[6], 0) << "no festival";

    waitFor(way[2]);
    const int64_t gold = signIn(account).at(3), exp = signIn(account).at(2);
    ask("stagereward", {player, 1, 0, {"99", "99", "99", "99", "99", "99"}, 0});
    const Json lines = stage(1, 0)[7], state = signIn(account);
    EXPECT_EQ(lines[3][3], 1);
    EXPECT_EQ(lines[4][3], 0) << "a line too many";
    EXPECT_EQ(state.at(3), gold + 2 * lines[1][2].get<int>());
    EXPECT_EQ(state.at(2), exp + int(std::ceil(1.5 * lines[0][2].get<int>())));
}

TEST_F(ExpeditionModes, FindTheirStaminaFullAfterANewLevel)
{
    const auto stamina = [this] { return signIn(account).at(11); };
    const Json full = stamina();
    enter(1, 0);
    EXPECT_LT(stamina(), full);
    setUtcNow(utcNow() + 2h); // some of it has grown back, but nobody has looked
    server.welcomeDevelopers(true);
    ask("saveactivity", {"1", Json::array({{"3", "12", "0"}}), "0", "", "check"});
    EXPECT_EQ(ask("userlevelup", {"1"}).at(0), 2);
    EXPECT_EQ(stamina(), full);
}

} // namespace
