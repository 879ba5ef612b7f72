/*
 * Tests of the mini game event: making and buying tickets, playing for points, collecting prizes
 * and spending clovers. The fixture puts the clock an hour into an event and gives a new player a
 * small, known stock, from which the expected numbers follow. Requests go through ask, which
 * leaves its answer in reply; isRefused and the checks of retcd read it from there, so they speak
 * of the latest request.
 */
#include "server/events/season.h"
#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

constexpr int wheat = 1, ticket = 952;

struct MiniGameTest : ServerTest
{
    MiniGameTest()
    {
        holdEvents(true);
        setUtcNow(begins + 1h);
        me = signIn(beNew()).at(0);
        ask("eventinfo");
        server.change(me, [](Account& player) {
            player.cash = 1000;
            // This replaces the whole stock, so the player has no eggs, which a later refusal
            // depends on.
            player.materials = {{wheat, 20}, {ticket, 2}};
            player.part<MiniGames>().clovers = 40;
            player.part<MiniGames>().items = {{2, 1}};
        });
    }

    bool isRefused(const std::string& mode, const Json& data)
    {
        ask(mode, data);
        return reply.at("retcd") == Reply::Refused;
    }

    Json play(int event, int points, const Json& items, int clovers)
    {
        // The request has to end with the account's present check number, so it is read anew
        // before each play.
        int check = 0;
        server.change(me, [&](Account& player) { check = player.checkNumber; });
        return ask("minigamepoint",
                   {me, 2, event, points, items, clovers, {ticket, 1}, std::string(checkText) + std::to_string(check)});
    }

    Json held(int material)
    {
        int64_t count = 0;
        server.change(me, [&](Account& player) { count = player.materials[material]; });
        return count;
    }

    const Folder tables{"content/tables"};
    // Members are set up in the order they are declared, so tables has to stand before this one.
    // The start is looked up, not written down, and the tests follow the tables when these change.
    const Instant begins = nextStart(tables, EventType::MiniGame, 1, *parseInstant("270101000000"));
    int64_t me = 0;
};

TEST_F(MiniGameTest, TicketsAreMadePaidAndCollectedOnce)
{
    EXPECT_TRUE(isRefused("ticketcollect", {me, 1, 1, 0, 0})) << "none is being made";
    const Json made = ask("ticketprodtask", {me, 1, 1});
    EXPECT_EQ(held(wheat), 20 - made.at(2)[0][1].get<int>());
    EXPECT_TRUE(isRefused("ticketprodtask", {me, 1, 1})) << "it works already";
    EXPECT_TRUE(isRefused("ticketcollect", {me, 1, 1, 0, 0})) << "they aren't ready";
    // The clock hasn't moved since the refusal above; the 1 in fourth place is what gets the
    // tickets out early.
    const Json collected = ask("ticketcollect", {me, 1, 1, 1, 0});
    EXPECT_GT(collected.at(2), 0);
    EXPECT_EQ(held(ticket), 2 + collected.at(1).get<int>());
    EXPECT_TRUE(isRefused("ticketcollect", {me, 1, 1, 1, 0}));
    EXPECT_TRUE(isRefused("ticketprodtask", {me, 1, 2})) << "there are no eggs";

    ask("ticketprodtask", {me, 1, 1});
    EXPECT_EQ(isRefused("ticketprodtask", {me, 1, 9}), true);
    const int64_t before = held(ticket);
    EXPECT_EQ(ask("ticketbuy", {me, 1, 1}), Json({20}));
    EXPECT_EQ(held(ticket), before + 5);
    ask("ticketbuy", {me, 2, 1});
    EXPECT_EQ(reply.at("retcd"), Reply::Ended) << "of another event";
}

TEST_F(MiniGameTest, APlayCostsWhatItTookAndCountsOnce)
{
    // Three tickets pay for the three plays that count below, even the one that scores 0; the
    // fourth is refused.
    server.change(me, [](Account& player) { player.materials[ticket] = 3; });
    EXPECT_EQ(play(1, 19, "", 4), Json({1}));
    EXPECT_EQ(held(ticket), 2);
    EXPECT_EQ(play(1, 0, "", 0), Json({1}));
    EXPECT_EQ(play(1, 7, {2}, 0), Json({1}));
    play(1, 7, "", 0);
    EXPECT_EQ(reply.at("retcd"), Reply::Refused) << "no ticket is left";
    const Json progress = ask("eventinfo").at(1);
    // 26 points are 19 + 0 + 7, with 19 the best play, and 44 clovers are the 40 at the start and
    // 4 found.
    EXPECT_EQ(Json({progress.at(0), progress.at(1), progress.at(2), progress.at(5), progress.at(6)}),
              Json({26, 19, 2, 44, Json::array({1})}));
    // The third play used up the one piece of item 2.
    EXPECT_EQ(progress.at(4), Json::array({Json::array({2, 0})}));
    // No ticket is left for this one either, yet it is answered like a play that counted; the
    // points stay at 26.
    EXPECT_EQ(play(3, 50, "", 9), Json({1})) << "one that has outlasted its event counts no more";
    EXPECT_EQ(ask("eventinfo").at(1).at(0), 26);
}

TEST_F(MiniGameTest, WhatFollowsTheLastPrizeIsPaidAsOne)
{
    constexpr int afterLast = 6;
    server.change(me, [](Account& player) {
        player.part<MiniGames>().points = 1000;
        player.part<MiniGames>().paidSteps = 5;
    });
    const Json waiting = ask("eventinfo").at(1).at(6);
    // With a single prize waiting, the test couldn't tell one payment for several steps from an
    // ordinary one.
    ASSERT_GT(waiting.size(), 1u);
    EXPECT_EQ(ask("eventreward", {me, 2, 1, afterLast, 0, 0}).at(0), waiting.back());
    EXPECT_EQ(ask("eventinfo").at(1).at(6), Json::array());
    EXPECT_TRUE(isRefused("eventreward", {me, 2, 1, afterLast, 0, 0}));
}

TEST_F(MiniGameTest, CloversBuyWhatHelps)
{
    EXPECT_EQ(ask("buyitem", {me, 1, 7, 1, 30}), Json({7, 1, 30, 0}));
    EXPECT_TRUE(isRefused("buyitem", {me, 1, 7, 1, 30})) << "10 clovers are left";
    // The request offers 1 but the answer says 2. With these 20 the 10 left become 30, just enough
    // for the next item, and 0 remain.
    EXPECT_EQ(ask("buyclover", {me, 1, 20, 1}), Json({20, 2})) << "the server knows the price";
    EXPECT_EQ(ask("buyitem", {me, 1, 7, 1, 30}), Json({7, 1, 30, 0}));
    EXPECT_EQ(ask("eventinfo").at(1).at(5), 0);
}

// What no game would ask for
TEST_F(MiniGameTest, AmountsGoAsFarAsTheTablesDo)
{
    const auto clovers = [&] { return ask("eventinfo").at(1).at(5).get<int64_t>(); };
    constexpr int64_t overflows = 143'165'577; // of 30 clovers each: 14, in 32 bits
    // Cut to 32 bits, the first would cost 14 clovers, which the player has, and the last would be
    // an amount of 0. Two cost 60, more than the 40 held.
    for (const int64_t amount : {overflows, int64_t(2), int64_t(0), int64_t(-1), int64_t(1) << 40})
        EXPECT_TRUE(isRefused("buyitem", {me, 1, 7, amount, 30})) << amount;
    for (const int64_t amount : {int64_t(1'000'000), int64_t(2'147'483'647), int64_t(0), int64_t(1) << 40})
        EXPECT_TRUE(isRefused("buyclover", {me, 1, amount, 1})) << amount;
    for (const auto& [points, found] : {std::pair(5, 1'000'000), {2'000'000'000, 0}, {-1, 0}, {0, -1}})
    {
        play(1, points, "", found);
        EXPECT_EQ(reply.at("retcd"), Reply::Refused) << points << " points, " << found << " clovers";
    }
    // No refused request has taken or given a clover, not even in part.
    EXPECT_EQ(clovers(), 40);
}

} // namespace
