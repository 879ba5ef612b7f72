// The game and its server, together: who signs in, plays on where they left.
#include "account/user_info_requests.h"
#include "core/state_manager.h"
#include "engine/runtime.h"
#include "net/app_client_manager.h"
#include "net/db_send_manager.h"
#include "quests/levels/level_requests.h"
#include "tests/server/server_test.h"
#include "tutorial/tutorial_manager.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

class SignInAtTheServerTest : public ServerTest
{
protected:
    void play(const auto& until)
    {
        for (int frame = 0; frame < 1000 && !until(); ++frame)
        {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            game.frame(0.01);
        }
        EXPECT_TRUE(until());
    }

    void signIn(const std::string& account)
    {
        StateManager::Instance()->SetLogin_State(LI_USERINFO_WAIT);
        user->qh_LUD.social_id = account;
        DBSend_Get_UserInfo();
        play([] { return StateManager::Instance()->GetLogin_State() == LI_LOGIN_COMPLETE; });
    }

    Runtime game{{}};
    Ref<UserDataManager> user = UserDataManager::Instance();
};

TEST_F(SignInAtTheServerTest, PlaysOnWhereThePlayerLeft)
{
    AppClientManager::Instance()->serverUrl = "http://127.0.0.1:" + std::to_string(server.port()) + "/";
    signIn(beNew());
    EXPECT_GT(user->UserGuid(), 0);
    EXPECT_GT(user->GetGold(), 0);
    EXPECT_EQ(user->uInfoCallCount, 1);

    const auto tutorial = TutorialManager::Instance();
    tutorial->tutorialStep = 12;
    DBSend_Set_Tutorial();
    play([] { return DBSendManager::Instance()->server_call_count == 0; });
    tutorial->tutorialStep = 0;

    signIn(user->qh_LUD.social_id);
    EXPECT_EQ(user->uInfoCallCount, 2);
    DBSend_Get_Tutorial(true);
    play([] { return DBSendManager::Instance()->server_call_count == 0; });
    EXPECT_EQ(tutorial->tutorialStep, 12);
}

} // namespace
