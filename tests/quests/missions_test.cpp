#include <gtest/gtest.h>

#include "quests/mission_requests.h"

#include "core/game_time_manager.h"
#include "events/season/season_event_manager.h"
#include "quests/quest_manager.h"
#include "shops/season_shop_tables.h"
#include "tests/user/asked_server.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;
using enum eMissionKind;
using Requests = std::vector<std::string>;

class MissionsTest : public testing::Test
{
protected:
    MissionsTest()
    {
        UserDataManager::Instance()->UserGuid() = 7;
        UserDataManager::Instance()->UserLevel() = 20;
    }

    static Answer answerOf(const std::string& data) { return parseAnswer("{\"data\": " + data + "}", "test"); }

    Runtime game{{}};
    AskedServer server;
    Ref<QuestManager> quests = QuestManager::Instance();
};

TEST_F(MissionsTest, OfTheDayKeepWhatTheServerHasNotHeard)
{
    const auto board = [](const std::string& end) {
        return answerOf(R"([0, [[14, 0, 5, 100], [14, 3, 5, 100]], [1, 1], [0, 0], [[2, 0, 1]], [0], 0, ")" + end +
                        R"(", 0])");
    };
    DBCallBack_DayMission(board("300101000000"));
    const auto& missions = quests->todayMissionData.mission_list;
    quests->QuestStateChange(HARVESTING_COUNT, 3, 2, false, false);
    EXPECT_EQ(missions[0].mission_amount_complete, 3);
    EXPECT_EQ(missions[1].mission_amount_complete, 3);
    game.frame(0.02);
    EXPECT_EQ(server.asked(), Requests{R"(daymissiononereward ["7",[["0","3"],["1","3"]],"0","0"])"});

    DBCallBack_DayMission(board("300101000000")); // was asked for before
    EXPECT_EQ(missions[0].mission_amount_complete, 3);
    DBCallBack_DayMission(board("300102000000")); // another day
    EXPECT_EQ(missions[0].mission_amount_complete, 1);
}

TEST_F(MissionsTest, OfThePassCountWhileThereIsASeason)
{
    constexpr auto pass = R"([
        [%, "300101000000", "300201000000", 10, [1, 0, 5]],
        [120, 250, 100, 1],
        ["300103000000", [[1, 14, 0, 5, 10, 4, "", 0]], [[1, 14, 0, 5, 10, 2, "", 1], [9999, "300102000000"]]],
        [[100, [[1, 0, 50], 0], [[2, 0, 1], 0]], [200, [[1, 0, 70], 0], [[1, 0, 30], 0]]]])";
    const auto tell = [&](char season) {
        std::string text = pass;
        text[text.find('%')] = season;
        DBCallBack_MyBattle(answerOf(text));
    };
    const s_BattlePassData& data = quests->battlePassData;
    tell('0');
    quests->QuestStateChange(HARVESTING_COUNT, 3, 1, false, false);
    EXPECT_EQ(data.normal_mission_list[0].mission_amount_complete, 4);

    tell('3');
    EXPECT_EQ(data.newSeason, 1);
    EXPECT_EQ(data.season_mission_list[1].mission_item_refreshTimedate, readInstant("300102000000"));
    EXPECT_EQ(data.bp_reward_total_info, (std::vector<s_RewardItemData>{{e_RewardType::Cash, 0, 1, "", 0, 1},
                                                                        {e_RewardType::Gold, 0, 30, "", 0, 1},
                                                                        {e_RewardType::Gold, 0, 120}}));
    EXPECT_EQ(quests->BattlePassRewardCount(), 2 + 2) << "a free and a paid one, and two for 250 points beyond";
    EXPECT_EQ(quests->BpIconChk(), 3);

    quests->QuestStateChange(HARVESTING_COUNT, 3, 1, false, false);
    game.frame(0.02);
    EXPECT_EQ(server.asked(), Requests{R"(missiontask ["7",[["1","1","1","3"],["0","1","1","5"]]])"});
    EXPECT_EQ(quests->bpMissionCallCount, 1);
}

TEST_F(MissionsTest, AgainstTheClockAreToldAtOnceWhileTheirTimeLasts)
{
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    quests->_timeAttackSeasonData = {._index = 2, ._endTime = now + 1h, ._personalTime = now + 10min};
    quests->_timeAttackMissionData._missionInfo = {int(FOG_UNLOCK), 0, 3};
    const auto clear = [&] { quests->QuestStateChange(FOG_UNLOCK, 0, 1, false, false); };
    clear();
    clear();
    EXPECT_EQ(server.asked(), Requests(2, R"(tamissiontask ["7","2","0","1"])"));
    quests->_timeAttackSeasonData._personalTime = now;
    clear();
    EXPECT_EQ(server.asked(), Requests{});
}

TEST_F(MissionsTest, TheShopOfTheSeasonHasOneTabForTheEvent)
{
    _SeasonShopTapDataList.loadText(R"([[1, "", 30, 5], [2, "", 10, 6]])");
    SeasonEventManager::Instance()->OperEventTapData = {._index = e_SeasonShopType::D, ._mtrl = 8, ._sort_ori = 20};
    const auto tabs = [&] {
        std::vector<e_SeasonShopType> types;
        for (const s_SeasonShopTapData& tab : quests->SeasonShopTabs())
            types.push_back(tab._index);
        return types;
    };
    using enum e_SeasonShopType;
    for (int time = 0; time < 2; ++time)
    {
        quests->AddSeasonShopTab();
        EXPECT_EQ(tabs(), (std::vector{B, D, A}));
    }
    quests->SubSeasonShopTab();
    EXPECT_EQ(tabs(), (std::vector{B, A}));
}

} // namespace
