/*
 * Takes a new player through a season and the mini game after it, and checks what the server pays
 * during each and what it still owes afterwards. The fixture looks the dates up in the tables, and
 * the tests move the clock to them. Points and guests are written straight into the stored account
 * by change(), then "eventinfo" and the reward requests show what the server makes of them.
 * begin() has to come first, as change() and gold() need the account that it signs in.
 */
#include "server/events/season.h"
#include "server/game_tables.h"
#include "server/town/residents.h"
#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

struct SeasonTest : ServerTest
{
    SeasonTest()
    {
        holdEvents(true);
        setUtcNow(season + 1h);
    }

    void begin()
    {
        me = signIn(beNew()).at(0);
        ask("eventinfo");
    }

    void change(const std::function<void(Account&)>& change) { server.change(me, change); }

    void raiseGuest(int grade)
    {
        const int guest = tableRows(tables, "SeasonEvent.json").at(0).at(5);
        change([=](Account& player) {
            player.part<Residents>().byId[9] = {.kind = guest, .grade = grade, .place = Resident::InTown};
        });
    }

    // The request is really carried out, so one that isn't refused has been paid. The same line
    // twice can therefore give two answers.
    bool isRefused(const std::string& mode, const Json& data)
    {
        ask(mode, data);
        return reply.at("retcd") == Reply::Refused;
    }

    int64_t gold()
    {
        int64_t gold = 0;
        change([&](Account& player) { gold = player.gold; });
        return gold;
    }

    const Folder tables{"content/tables"};
    // The mini game is looked for from the season's start on, so these three have to be declared
    // in this order.
    const Instant season = nextStart(tables, EventType::Season, 1, *parseInstant("270101000000"));
    const Instant games = nextStart(tables, EventType::MiniGame, 1, season);
    int64_t me = 0;
};

TEST_F(SeasonTest, EachStepIsPaidOnceAlsoAfterTheEnd)
{
    begin();
    raiseGuest(3);
    change([](Account& player) { player.part<Season>().points = 5; });
    EXPECT_EQ(ask("eventinfo").at(1), Json({{1, 2}, 5}));
    // With five points steps 1 and 2 are won and step 3 isn't.
    EXPECT_TRUE(isRefused("eventreward", {me, 1, 1, 3, 0, 0})) << "it isn't won yet";
    const Json first = ask("eventreward", {me, 1, 1, 1, 0, 0});
    EXPECT_EQ(first.at(0), 1);
    EXPECT_EQ(first.at(1).size(), 1u);
    EXPECT_TRUE(isRefused("eventreward", {me, 1, 1, 1, 0, 0})) << "it is paid";

    setUtcNow(season + 7 * 24h + 1h);
    const Json owed = ask("eventinfo").at(3);
    // Step 1 was paid during the season, so of the two only step 2 is still owed.
    EXPECT_EQ(Json({owed.at(0), owed.at(1), owed.at(2)}), Json({1, 1, Json::array({2})}));
    EXPECT_GT(owed.at(3), 0) << "among the rivals";
    EXPECT_FALSE(isRefused("eventrewardrank", {me, 1, 1}));
    // A second rank reward exists just when the fifth value isn't 0. The third request is refused
    // either way.
    EXPECT_EQ(isRefused("eventrewardrank", {me, 1, 1}), owed.at(4) == 0) << "once more for the best of the world";
    EXPECT_TRUE(isRefused("eventrewardrank", {me, 1, 1}));
    EXPECT_FALSE(isRefused("eventreward", {me, 1, 1, 2, 1, 1}));
    ask("eventreward", {me, 1, 1, 2, 1, 1});
    EXPECT_EQ(reply.at("retcd"), Reply::Ended) << "nothing is owed any more";

    setUtcNow(season + 28 * 24h + 1h);
    EXPECT_EQ(ask("eventinfo").at(1), Json({Json::array(), 0})) << "the guest begins anew";
}

TEST_F(SeasonTest, WhatIsLeftOfAMiniGameTurnsIntoGold)
{
    constexpr int ticket = 952;
    // Read from the table, so that the points set below reach the first step exactly.
    const int firstStep = tableRows(tables, "MinigameEvent.json").at(0).at(24);
    begin();
    setUtcNow(games + 1h);
    ask("eventinfo");
    change([=](Account& player) {
        player.materials[ticket] = 2;
        player.part<MiniGames>().clovers = 3;
        player.part<MiniGames>().points = firstStep;
    });
    EXPECT_EQ(ask("eventinfo").at(1).at(6), Json({1})) << "a step is won";

    setUtcNow(games + 3 * 24h + 1h);
    // Must be read before "eventinfo", because that request itself pays the gold.
    const int64_t before = gold();
    const Json told = ask("eventinfo");
    // Refers into told, which has to be kept as long as refund is used.
    const Json& refund = told.at(2);
    EXPECT_EQ(Json({refund.at(0), refund.at(1), refund.at(2), refund.at(3)}), Json({1, ticket, 2, 3}));
    EXPECT_EQ(gold(), before + refund.at(5).get<int>());
    EXPECT_EQ(told.at(3).at(2), Json({1})) << "the step is kept";
    EXPECT_EQ(ask("eventinfo").at(2), Json::array()) << "the player has heard of it";
}

TEST_F(SeasonTest, WhatIsLeftTurnsIntoGoldThoughASeasonFollows)
{
    begin();
    const Instant next = nextStart(tables, EventType::Season, 1, games);
    setUtcNow(next - 1h);
    ask("eventinfo");
    change([](Account& player) { player.part<MiniGames>().clovers = 3; });
    // Nothing was asked between the two games, so the three clovers must be found although another
    // season is already running.
    setUtcNow(next + 1h);
    EXPECT_EQ(ask("eventinfo").at(2).at(3), 3);
}

} // namespace
