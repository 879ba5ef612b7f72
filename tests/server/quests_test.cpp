#include "net/check_value.h"
#include "server/quests/quests.h"
#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

class QuestsTest : public ServerTest
{
protected:
    QuestsTest()
    {
        server.teachNewPlayers(true);
        account = beNew();
        signIn(account);
    }

    Json tell(int quest, int state, int amount, int cash = 0)
    {
        return {"1",
                {{std::to_string(quest), std::to_string(state), std::to_string(amount), std::to_string(cash), "0"}}};
    }
    Json claim(int quest)
    {
        const int64_t guid = signIn(account).at(0);
        return {"1", std::to_string(quest), std::string(checkText) + std::to_string(FirstCheckNumber(guid))};
    }
    int64_t gold() { return signIn(account).at(3); }
    int64_t cash() { return signIn(account).at(4); }

    std::string account;
};

TEST_F(QuestsTest, PayOnceAndBringTheNext)
{
    EXPECT_EQ(ask("myquest", {"1"}), (Json{{1, 1, 0}, {101, 1, 0}, {301, 1, 0}}));
    const int64_t before = gold();

    ask("questreward", claim(1));
    EXPECT_EQ(reply.at("retcd"), Reply::Refused) << "nothing is done yet";
    ask("questupdate", tell(1, 3, 4));
    EXPECT_EQ(ask("questreward", claim(1)), (Json{1, 0, 50}));
    EXPECT_EQ(gold(), before + 50);
    EXPECT_EQ(ask("myquest", {"1"}), (Json{{2, 1, 0}, {101, 1, 0}, {301, 1, 0}}));

    ask("questupdate", tell(1, 3, 4)); // late
    EXPECT_EQ(reply.at("retcd"), Reply::Good);
    ask("questreward", claim(1));
    EXPECT_EQ(reply.at("retcd"), Reply::Refused);
    EXPECT_EQ(gold(), before + 50);
}

// Lines grow in their middle, too.
TEST_F(QuestsTest, GoOnWhereThePlayerIs)
{
    constexpr int tomatoes = 401, trees = 703, wool = 402, unicorn = 417;
    const struct
    {
        const char* name;
        Quests quests;
        std::set<int> offered;
    } cases[] = {
        {"one is under way", {.known = {{wool, {Quests::UnderWay}}}, .rewarded = {tomatoes}}, {wool}},
        {"one was paid", {.rewarded = {tomatoes}}, {trees}},
        {"the line was done", {.rewarded = {tomatoes, wool, unicorn}}, {}},
    };
    for (const auto& each : cases)
    {
        SCOPED_TRACE(each.name);
        server.change(signIn(account).at(0), [&](Account& player) {
            player.part<Quests>() = each.quests;
            player.part<Quests>().hasBegun = true;
        });
        std::set<int> offered;
        for (const Json& quest : ask("myquest", {"1"}))
            offered.insert(quest.at(0).get<int>());
        EXPECT_EQ(offered, each.offered);
    }
}

TEST_F(QuestsTest, CanBeDoneAtOnce)
{
    const int64_t before = cash();
    for (int time = 0; time < 2; ++time) // told again where no answer came
    {
        ask("questupdate", tell(7, 3, 8, 1));
        EXPECT_EQ(cash(), before - 1);
    }
}

TEST_F(QuestsTest, AchievementsPayEachStepOnce)
{
    const auto step = [&](int number) {
        for (const Json& row : ask("myachv", {"1"}))
            if (row.at(0) == 1 && row.at(1) == number)
                return row;
        return Json();
    };
    EXPECT_EQ(step(1), (Json{1, 1, 0, 0, {{1, 0, 100}}, 0}));
    const int64_t before = gold();
    ask("achvreward", {"1", "1", "1"});
    EXPECT_EQ(reply.at("retcd"), Reply::Refused);
    ask("achvupdate", {"1", {{"1", "1", "1200", "1"}}});
    for (const int code : {Reply::Good, Reply::Refused})
    {
        ask("achvreward", {"1", "1", "1"});
        EXPECT_EQ(reply.at("retcd"), code);
        EXPECT_EQ(gold(), before + 100);
    }
    EXPECT_EQ(step(1), (Json{1, 1, 1200, 1, {{1, 0, 100}}, 1}));
}

TEST_F(QuestsTest, MissionsOfTheDayPayAndSoDoTheirLines)
{
    const Json board = ask("daymission", {"1", "0"});
    ASSERT_EQ(board.at(1).size(), 9u);
    const auto claim = [&](int place) { return Json{"1", "", "1", std::to_string(place)}; };
    const int64_t before = gold(), cashBefore = cash();
    int64_t earned = 0;
    ask("daymissiononereward", claim(0));
    EXPECT_EQ(reply.at("retcd"), Reply::Refused) << "nothing is done yet";
    for (const int place : {0, 1, 2})
    {
        const Json& mission = board.at(1).at(place);
        const Json progress = Json::array({std::to_string(place), mission.at(2).dump()});
        ask("daymissiononereward", {"1", Json::array({progress}), "0", "0"});
        for (const int code : {Reply::Good, Reply::Refused})
        {
            ask("daymissiononereward", claim(place));
            EXPECT_EQ(reply.at("retcd"), code);
        }
        earned += mission.at(3).get<int64_t>();
    }
    EXPECT_EQ(gold(), before + earned);

    const struct
    {
        const char *what, *reward;
        int code;
    } lines[] = {{"one line", "0", Reply::Good}, {"again", "0", Reply::Refused}, {"three lines", "1", Reply::Refused}};
    for (const auto& line : lines)
    {
        ask("daymissionbingoreward", {"1", line.reward});
        EXPECT_EQ(reply.at("retcd"), line.code) << line.what;
    }
    EXPECT_EQ(cash(), cashBefore + board.at(4).at(0).at(2).get<int64_t>());
    EXPECT_EQ(ask("daymission", {"1", "0"}).at(3), (Json{1, 1, 1, 0, 0, 0, 0, 0, 0}));
}

TEST_F(QuestsTest, TheDayAsksToRaiseWhatThePlayerHasAndMayRaise)
{
    static constexpr int sawmill = 8, quarry = 9, cowBarn = 41, henHouse = 42, asksToRaise = 88;
    const int64_t guid = signIn(account).at(0);
    server.change(guid, [](Account& player) {
        player.level = 12;
        const std::vector<std::pair<int, int>> levels{
            {sawmill, 3}, {sawmill, 1}, {quarry, 3}, {cowBarn, 1}, {henHouse, 2}};
        player.town.units.clear();
        for (int64_t number = 1; const auto& [kind, level] : levels)
            player.town.units[number] = {.guid = number, .kind = kind, .level = level}, ++number;
        player.town.units[4].built = toText(utcNow() + 240h);
    });
    std::set<int> asked;
    for (int day = 0; day < 5; ++day)
    {
        setUtcNow(readInstant(nextMidnight()) + 1h);
        const Json last = ask("daymission", {"1", "0"}).at(1).back();
        if (last.at(0) == asksToRaise)
            asked.insert(last.at(1).get<int>());
    }
    EXPECT_EQ(asked, (std::set{sawmill, henHouse}));
}

// It was for other missions than those that the table has there now.
TEST_F(QuestsTest, WhatWasDoneForAnUnknownBoardPaysNothing)
{
    const int64_t guid = signIn(account).at(0);
    server.change(guid, [](Account& player) {
        const Json done(std::vector<int>(9, 100000));
        const Json board{
            {"end", nextMidnight()}, {"first", 9}, {"progress", done}, {"booked", done}, {"isKnown", true}};
        player.parts["missions"] = {.text = board.dump()};
    });
    const int64_t before = gold();
    const Json letters = ask("postboxlist", {"1"});
    ask("daymissiononereward", {"1", "", "1", "0"});
    EXPECT_EQ(reply.at("retcd"), Reply::Ended);
    EXPECT_EQ(ask("daymission", {"1", "0"}).at(2), Json(std::vector<int>(9)));
    EXPECT_EQ(gold(), before);
    EXPECT_EQ(ask("postboxlist", {"1"}), letters);
}

// The first three of the missions are done, the first one is paid.
TEST_F(QuestsTest, WhatWasWonYesterdayPaysUntilJustAfterMidnightAndThenComesByPost)
{
    const struct
    {
        const char* name;
        std::chrono::seconds afterMidnight;
        bool isNewBoardKnown;
        int code;
    } cases[] = {
        {"in time", -1s, false, Reply::Good},
        {"just after", 4s, false, Reply::Good},
        {"too late", 6s, false, Reply::Ended},
        {"the next day", 30h, false, Reply::Ended},
        {"when the game knows the new board", 1s, true, Reply::Refused},
    };
    const auto letters = [&] { return ask("postboxlist", {"1"}); };
    for (const auto& each : cases)
    {
        SCOPED_TRACE(each.name);
        const size_t lettersBefore = letters().size();
        const Json board = ask("daymission", {"1", "0"});
        const Instant midnight = readInstant(board.at(7).get<std::string>());
        const int64_t before = gold();
        for (const char* place : {"0", "1", "2"})
            ask("daymissiononereward", {"1", Json::array({{place, "100000"}}), "0", "0"});
        ask("daymissiononereward", {"1", "", "1", "0"});
        const auto pay = [&](int place) { return board.at(1).at(place).at(3).get<int64_t>(); };

        setUtcNow(midnight + each.afterMidnight);
        if (each.isNewBoardKnown)
            ask("daymission", {"1", "0"});
        ask("daymissiononereward", {"1", "", "1", "1"});
        EXPECT_EQ(reply.at("retcd"), each.code);
        const bool isPaid = each.code == Reply::Good;
        EXPECT_EQ(gold(), before + pay(0) + isPaid * pay(1));

        setUtcNow(midnight + 31h);
        const Json all = letters();
        ASSERT_EQ(all.size(), lettersBefore + 1);
        EXPECT_EQ(all.back().at(4), (Json{{1, 0, pay(2) + !isPaid * pay(1)}, board.at(4).at(0)})) << "with their line";
        EXPECT_EQ(ask("daymission", {"1", "0"}).at(2), Json(std::vector<int>(9))) << "the new board is bare";
        EXPECT_EQ(letters().size(), all.size());
    }
}

} // namespace
