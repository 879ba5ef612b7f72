#include <gtest/gtest.h>

#include "quests/levels/level_requests.h"

#include "core/state_manager.h"
#include "dungeon/stamina.h"
#include "engine/services.h"
#include "quests/levels/level_up_manager.h"
#include "tests/user/asked_server.h"
#include "tutorial/tutorial_manager.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

using Requests = std::vector<std::string>;

struct Events : Analytics
{
    std::vector<std::string>& told;

    explicit Events(std::vector<std::string>& told) : told(told) {}
    void send(std::string_view event, double, const OrderedJson&) override { told.emplace_back(event); }
};

class LevelRequestsTest : public testing::Test
{
protected:
    LevelRequestsTest()
    {
        game.services.analytics = std::make_unique<Events>(told);
        user->UserGuid() = 7;
    }

    Runtime game{{}};
    AskedServer server;
    Ref<UserDataManager> user = UserDataManager::Instance();
    Ref<StateManager> state = StateManager::Instance();
    std::vector<std::string> told;
};

TEST_F(LevelRequestsTest, TheServerConfirmsANewLevel)
{
    user->UserLevelupMid() = 3;
    DBSend_Get_UserLevelUp();
    EXPECT_EQ(server.asked(), Requests{R"(userlevelup ["7"])"});
    EXPECT_TRUE(state->isReloadUserInfo);

    DBCallBack_Get_UserLevelUp(parseAnswer(R"({"data": [40, 25, 0, 35, [[1, 0, 5]], 1]})", "test"));
    EXPECT_EQ(user->UserLevel(), 40);
    EXPECT_EQ(user->GetExp(), 25);
    EXPECT_EQ(My<StaminaGauge>().GetUserHealthGage(), (std::array{35, 35}));
    EXPECT_EQ(user->UserLevelupMid(), 0);
    EXPECT_FALSE(state->isReloadUserInfo);
    EXPECT_EQ(told, (Requests{"Offerwall_Init", "USER_LEVEL_UP", "USER_LEVEL_UP_40"}));

    for (const char* level : {"41", "125"})
    {
        told.clear();
        DBCallBack_Get_UserLevelUp(parseAnswer("{\"data\": [" + std::string(level) + "]}", "test"));
        EXPECT_EQ(told, (Requests{"Offerwall_Init", "USER_LEVEL_UP"}));
    }
}

TEST_F(LevelRequestsTest, ALevelThatADeveloperChoseIsNotReported)
{
    LevelUpManager::Instance()->Is_Cheat_LV = true;
    DBSend_Get_UserLevelUp();
    EXPECT_EQ(server.asked(), Requests{R"(surveyinfo ["7"])"});
    game.frame(0.02); // it is answered, so the next one's turn has come
    DBSend_Get_UserLevelUp();
    EXPECT_EQ(server.asked(), Requests{R"(userlevelup ["7"])"});
}

TEST_F(LevelRequestsTest, ThePlaceInTheTutorialIsKept)
{
    const auto tutorial = TutorialManager::Instance();
    DBCallBack_Get_Tutorial(parseAnswer(R"({"data": [1, 12, 3, 45, [["100000007", 2]]]})", "test"));
    EXPECT_EQ(tutorial->tutorialStep, 12);
    ASSERT_EQ(tutorial->tutorialFieldUnitFirstClickInfo.size(), 1u);
    EXPECT_EQ(tutorial->tutorialFieldUnitFirstClickInfo[0].fGuid, "100000007");
    tutorial->tutorialConv = 46; // the talk has gone on
    DBSend_Set_Tutorial();
    EXPECT_EQ(server.asked(), Requests{R"(settutorial ["7",[["0","1"],["1","12"],["2","3"],["3","46"]]])"});
}

TEST_F(LevelRequestsTest, AReviewIsAskedForOnlyWhereTheServerWantsIt)
{
    DBCallBack_CheckGoodRv(parseAnswer(R"({"data": [0], "pong": [1, 1, 77, 2]})", "test"));
    EXPECT_EQ(user->reviewLinkState, 0);
    DBCallBack_CheckGoodRv(parseAnswer(R"({"data": [1], "pong": [1, 1]})", "test"));
    EXPECT_EQ(user->reviewLinkState, 1);
}

} // namespace
