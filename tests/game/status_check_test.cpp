/*
 * Checks both halves of the status check: what is sent for each kind, and what an answer changes
 * in the user's data. Requests are caught by AskedServer and compared as text, while answers go
 * straight into the callback. The second number of an answer's pong decides how its data is read:
 * 0 brings whole lists, a kind brings the result for one thing.
 */
#include <gtest/gtest.h>

#include "net/status_check_requests.h"

#include "core/game_time_manager.h"
#include "data/game_data_manager.h"
#include "quests/levels/level_goals.h"
#include "shops/package_offers.h"
#include "tests/user/asked_server.h"
#include "town/scenes/touch_play_manager.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

using Requests = std::vector<std::string>;

class StatusCheckTest : public testing::Test
{
protected:
    StatusCheckTest()
    {
        user->UserGuid() = 7;
        // High enough for the packages of a period. The test that lowers it to 6 gets none.
        user->UserLevel() = 7;
        // The two together make the "c1" of the first claim below. The number moves on after it,
        // so the next claim carries "c8".
        user->cvc_mst = "c";
        user->cvc_sub = 1;
        // Noon is the present for all tests here. Times in the answers are over or still to come
        // by this clock.
        GameTimeManager::Instance()->g_ServerTime = *parseInstant("250101120000");
    }

    // "data" and "ping" of what was sent; empty when nothing was.
    std::string ask(StatusKind kind, bool empty = false, int reward = 0)
    {
        DBSend_UIStatusCheck(kind, empty, reward, false);
        const Requests asked = server.asked();
        // Cuts off the twelve characters before the data. Only the first entry is read, so asked()
        // must hand over just what is new since the last call.
        return asked.empty() ? "" : asked[0].substr(12) + " " + server.lastPings[0];
    }

    // Wraps the two parts into a whole answer. Without a pong of its own it counts as an answer to
    // the question about everything.
    static void answer(const std::string& data, const std::string& pong = "[1, 0, 0, 0, 0]")
    {
        DBCallBack_UIStatusCheck(parseAnswer("{\"pong\": " + pong + ", \"data\": " + data + "}", "test"));
    }

    Runtime game{{}};
    AskedServer server;
    Ref<UserDataManager> user = UserDataManager::Instance();
    Ref<GameDataManager> data = GameDataManager::Instance();
};

TEST_F(StatusCheckTest, TellsTheServerWhatItsKindNeeds)
{
    EXPECT_EQ(ask(StatusKind::Everything, true), R"(["7","0",""] ["1","0","0","0","0"])");
    EXPECT_EQ(ask(StatusKind::LevelRewardsDone), R"(["7","1"] ["2","1","0","0","0"])");
    EXPECT_EQ(ask(StatusKind::TouchPlay), R"(["7","2",["1"]] ["3","2","0","0","0"])");
    // The number of the reward goes out twice, in the data and as the third number of the ping.
    // The ping's first number counts the requests, so the order of these lines matters.
    EXPECT_EQ(ask(StatusKind::LevelReward, false, 30), R"(["7","6",["30","c1"]] ["4","6","30","0","0"])");
    EXPECT_NE(ask(StatusKind::LevelStepReward, false, 2).find(R"(["2","c8"])"), std::string::npos);

    My<PackageOffers>().CurrentPeriodPackageIndexList = {{.index = 5, .saleEndTime = *parseInstant("250102000000")}};
    EXPECT_EQ(ask(StatusKind::PeriodPackage), R"(["7","4",["5","0","250102000000"]] ["6","4","0","1","0"])");
    My<PackageOffers>().timeSaleTimeData._index = 9;
    // Just the first 18 characters are compared, which end after the "0". The rest is left open.
    EXPECT_EQ(ask(StatusKind::TimeSale).substr(0, 18), R"(["7","10",["9","0")");
}

TEST_F(StatusCheckTest, AsksNothingWhereThereIsNothingToAsk)
{
    EXPECT_EQ(ask(StatusKind::LevelReward), "");
    EXPECT_EQ(ask(StatusKind::LevelStepReward), "");
    EXPECT_EQ(ask(StatusKind::PeriodPackage), "");
    // A package is there this time, but with its popup state at 0 it is not worth a request. The
    // package in the test above left the state at its default and was sent.
    My<PackageOffers>().CurrentPeriodPackageIndexList = {{.index = 5, .popupState = 0}};
    EXPECT_EQ(ask(StatusKind::PeriodPackage), "");
    My<PackageOffers>().CurrentConditionalTypeIndex = 3;
    EXPECT_EQ(ask(StatusKind::ConditionalPackage), "");
}

TEST_F(StatusCheckTest, PackagesOfAPeriodComeAllOrOne)
{
    const auto packages = [&] {
        std::string text;
        for (const auto& package : My<PackageOffers>().CurrentPeriodPackageIndexList)
            text += std::to_string(package.index) + ":" + std::to_string(package.popupState) + " ";
        return text;
    };
    // Two of the four entries must be dropped: the one with index 0 and the one that has nothing
    // but an index.
    const std::string all = R"([[4, [[1, 1, "250102000000"], [0, 1, "250102000000"], [2, 1, "250103000000"], [3]]]])";
    answer(all);
    EXPECT_EQ(packages(), "1:1 2:1 ");
    // The pong names kind 4, so this is one package and not a list. It changes the state of
    // package 2 and leaves package 1 alone.
    answer(R"([[4, [2, 0, "250103000000"]]])", R"([1, 4, 0, "1", "0"])");
    EXPECT_EQ(packages(), "1:1 2:0 ");
    user->UserLevel() = 6;
    answer(all);
    EXPECT_EQ(packages(), "");
}

TEST_F(StatusCheckTest, LevelRewardsAreListedOrClaimed)
{
    My<LevelUpGoals>().LevelUpContentRewardData[30] = {.index = 30, .step = 2, .reward = {e_RewardType::Gold, 0, 500}};
    answer("[[6, [[1], [2]]], [7, [[1]]]]");
    EXPECT_EQ(My<LevelUpGoals>().RewardedLevelUpContentRewardHash, (std::set{1, 2}));
    EXPECT_EQ(My<LevelUpGoals>().RewardedLevelUpContentStepRewardHash, std::set{1});
    // A claim that went through: the 30 in the pong is added to the rewards already taken, and the
    // 500 gold is paid. The lists above replace the set instead, which is why an empty one clears
    // it at the end.
    answer("[[6, [[1, 0, 500]]]]", "[1, 6, 30, 0, 0]");
    EXPECT_EQ(My<LevelUpGoals>().RewardedLevelUpContentRewardHash, (std::set{1, 2, 30}));
    EXPECT_EQ(user->GetGold(), 500);
    answer("[[6, []]]");
    EXPECT_TRUE(My<LevelUpGoals>().RewardedLevelUpContentRewardHash.empty());
}

TEST_F(StatusCheckTest, TheTimeSaleThatEndsLastCounts)
{
    PackageOffers& state = My<PackageOffers>();
    // The second number is the pause in seconds before a sale may be offered again.
    answer("[[9, [100, 3600]]]");
    // The first time of a sale is its end. Sale 4 ends at 12:30 and sale 1 at 11:00, so 4 counts,
    // and 3600 seconds after 12:30 gives 13:30.
    answer(R"([[10, [[1, 2, 3, "250101110000", "250101130000", 0], [4, 5, 6, "250101123000", "250101130000", 1]]]])");
    EXPECT_EQ(state.timeSaleTimeData._index, 4);
    EXPECT_EQ(toText(state.timeSaleTimeData.timesale_realAgainTime), "250101133000");
    EXPECT_EQ(state.timeSalePackageList.size(), 2u);

    // Over, and the time to offer it again has passed.
    answer(R"([[10, [[4, 5, 6, "250101100000", "250101110000", 1]]]])");
    EXPECT_EQ(state.timeSaleTimeData._index, 0);
    EXPECT_EQ(state.timeSalePackageList.front()._isBuy, 0);
    EXPECT_EQ(state.timeSaleTimeData.timesale_refreshTime, 3600);

    // One sale by itself joins the list, so the package left from before makes it two.
    answer(R"([[10, [8, 1, 1, "250101150000", "250101160000", 1]]])", "[1, 10, 0, 0, 1]");
    EXPECT_EQ(state.timeSaleTimeData._index, 8);
    EXPECT_EQ(state.timeSalePackageList.size(), 2u);
    answer("[[10, []]]");
    EXPECT_EQ(state.timeSaleTimeData._index, 0);
    EXPECT_TRUE(state.timeSalePackageList.empty());
}

TEST_F(StatusCheckTest, TouchPlayAndConditionalPackagesTakeTheirTimes)
{
    PackageOffers& state = My<PackageOffers>();
    const auto work = TouchPlayManager::Instance();
    answer(R"([[2, ["250101130000"]], [5, [3, 1, "250101100000"]]])");
    EXPECT_EQ(toText(work->Complete_DateTime), "250101130000");
    EXPECT_EQ(state.CurrentConditionalTypeIndex, 3);
    EXPECT_TRUE(state.ConditionalPopupState);
    // An empty time leaves the old one standing, while an empty list for kind 5 clears the
    // conditional package. The other entries, with an unknown kind among them, must not disturb
    // this.
    answer(R"([[2, [""]], [5, []], [3, []], [0, []], [77, [1]]])");
    EXPECT_EQ(toText(work->Complete_DateTime), "250101130000");
    EXPECT_EQ(state.CurrentConditionalTypeIndex, 0);
    EXPECT_FALSE(state.ConditionalTypeStartTime.isSet());
}

} // namespace
