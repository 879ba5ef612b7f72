#include "server/events/battle_pass.h"

#include "server/events/calendar.h"
#include "server/quests/deeds.h"
#include "server/social/mailbox.h"
#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

class BattlePassTest : public ServerTest
{
protected:
    BattlePassTest()
    {
        setUtcNow(start + 1h);
        guid = signIn(beNew()).at(0);
        server.change(guid, [](Account& player) { player.level = 11; });
    }

    Json tell(const std::string& mode, Json data = Json::array())
    {
        data.insert(data.begin(), std::to_string(guid));
        return ask(mode, data);
    }
    bool isRefused(const std::string& mode, const Json& data) { return tell(mode, data), reply.at("retcd") != 0; }

    void changePass(const std::function<void(BattlePass&)>& change)
    {
        server.change(guid, [&](Account& player) { change(player.part<BattlePass>()); });
    }

    const Instant start = passSeasonAt(Folder("content/tables"), utcNow()).end; // of the next season
    int64_t guid = 0;
};

TEST_F(BattlePassTest, PaysOnceForAMissionAndForAStep)
{
    const Json first = tell("mybattle").at(2).at(1).at(0);
    EXPECT_EQ(first.at(6), "0");
    EXPECT_TRUE(isRefused("missionclear", {"0", "1"})) << "nothing was done for it";
    EXPECT_FALSE(isRefused("missionrefresh", {"0", "1", "0"})) << "all are dealt anew while somebody asks for one";
    EXPECT_EQ(reply.at("data"), Json({0, {first}}));
    tell("missiontask", {Json::array({{"0", "1", "1", first.at(3).dump()}})});
    const Json cleared = tell("missionclear", {"0", "1"});
    EXPECT_EQ(cleared.at(3), first.at(4));
    EXPECT_TRUE(isRefused("missionclear", {"0", "1"}));
    EXPECT_TRUE(isRefused("missionrefresh", {"0", "1", "0"})) << "it rests for a while";

    const std::string season = tell("mybattle").at(0).at(0).dump();
    EXPECT_TRUE(isRefused("rewardpick", {season, "100", "0"})) << "not reached yet";
    changePass([](BattlePass& pass) { pass.points = 100; });
    EXPECT_FALSE(isRefused("rewardpick", {season, "100", "0"}));
    EXPECT_TRUE(isRefused("rewardpick", {season, "100", "0"}));
    EXPECT_TRUE(isRefused("rewardpick", {season, "100", "1"})) << "for those who have bought it";
    EXPECT_FALSE(isRefused("storeoffer", {"1040"}));
    EXPECT_TRUE(isRefused("storeoffer", {"1040"})) << "once a season";
    EXPECT_FALSE(isRefused("rewardpick", {season, "100", "1"}));
}

TEST_F(BattlePassTest, TurnsPointsBeyondTheLastStepIntoMoreRewards)
{
    tell("mybattle");
    changePass([](BattlePass& pass) {
        pass.points = 1995;
        pass.beyond = 140;
        pass.lists[0][0].progress = 100000;
    });
    const Json cleared = tell("missionclear", {"0", "1"});
    EXPECT_EQ(cleared.at(3), 2000);
    EXPECT_EQ(cleared.at(4), 155);
    EXPECT_TRUE(isRefused("rewardpickre", {"1"}));
    changePass([](BattlePass& pass) { pass.isBought = true; });
    EXPECT_FALSE(isRefused("rewardpickre", {"1"}));
    EXPECT_TRUE(isRefused("rewardpickre", {"1"})) << "5 points are left";
}

// Also the steps that are reached with the points of missions that are done. Nobody has to open the pass for it.
TEST_F(BattlePassTest, SendsWhatNobodyHasTakenOnceItsSeasonIsOver)
{
    tell("mybattle");
    changePass([](BattlePass& pass) {
        pass.points = 170;
        pass.lists[0][0].progress = pass.lists[1][0].progress = 100000; // for 20 and 60 points
        pass.beyond = 160;
        pass.isBought = true;
        pass.taken[0] = {100};
    });
    setUtcNow(passSeasonAt(Folder("content/tables"), utcNow()).end + 1h);
    for (const char* mode : {"postboxstat", "mybattle", "mybattle"})
        tell(mode);
    server.change(guid, [](Account& player) {
        const auto& letters = player.part<Mailbox>().letters;
        EXPECT_EQ(letters.size(), 2u) << "a welcome, and what was won";
        EXPECT_EQ(letters.rbegin()->second.goods.size(), 4u) << letters.rbegin()->second.goods;
    });
}

TEST_F(BattlePassTest, GivesPointsForWhatWasDoneBeforeOthersCome)
{
    tell("mybattle");
    changePass([](BattlePass& pass) { pass.lists[0][0].progress = 100000; });
    setUtcNow(utcNow() + 24h);
    EXPECT_EQ(tell("mybattle").at(1).at(0), 20);
}

TEST_F(BattlePassTest, PaysUntilJustAfterItsEnd)
{
    const struct
    {
        std::chrono::seconds after;
        int code;
    } cases[] = {{-1s, Reply::Good}, {4s, Reply::Good}, {6s, Reply::Ended}};
    for (const auto& [after, code] : cases)
    {
        SCOPED_TRACE(after.count());
        const Json told = tell("mybattle");
        changePass([](BattlePass& pass) {
            pass.points = 100;
            pass.lists[1][0].progress = 100000;
        });
        setUtcNow(readInstant(told.at(0).at(2).get<std::string>()) + after);
        for (const auto& [mode, data] :
             {std::pair("missionclear", Json{"1", "1"}), {"rewardpick", Json{"1", "100", "0"}}})
        {
            tell(mode, data);
            EXPECT_EQ(reply.at("retcd"), code) << mode;
        }
        setUtcNow(utcNow() + 1h);
    }
}

TEST_F(BattlePassTest, BringsMoreMissionsEachWeekAndAnewEachSeason)
{
    const auto missions = [&](size_t list) { return tell("mybattle").at(2).at(list + 1).size(); };
    EXPECT_EQ(missions(0), 4u);
    EXPECT_EQ(missions(1), 4u + 1) << "and the time of the next ones";
    changePass([](BattlePass& pass) { pass.points = 300; });
    const Json former = tell("mybattle").at(2).at(1);
    setUtcNow(start + 24h * 8);
    EXPECT_EQ(missions(1), 8u + 1);
    EXPECT_NE(tell("mybattle").at(2).at(1), former);
    setUtcNow(start + 24h * 27);
    EXPECT_EQ(missions(1), 16u);
    EXPECT_EQ(tell("mybattle").at(1).at(0), 300);
    setUtcNow(start + 24h * 28);
    EXPECT_EQ(missions(1), 4u + 1);
    EXPECT_EQ(tell("mybattle").at(1).at(0), 0);
}

} // namespace
