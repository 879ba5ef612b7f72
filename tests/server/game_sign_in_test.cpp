#include "account/user_info_requests.h"
#include "core/state_manager.h"
#include "dungeon/stamina.h"
#include "engine/report.h"
#include "engine/runtime.h"
#include "net/app_client_manager.h"
#include "net/db_send_manager.h"
#include "tests/server/server_test.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

class GameSignInTest : public ServerTest
{
protected:
    Runtime game{{}};
};

TEST_F(GameSignInTest, TheGameUnderstandsTheStateThatTheServerTells)
{
    const auto user = UserDataManager::Instance();
    user->qh_LUD.social_id = beNew();
    AppClientManager::Instance()->serverUrl = server.address();
    takeReports();
    DBSend_Get_UserInfo();
    for (int frames = 0; frames < 3000 && StateManager::Instance()->GetLogin_State() != LI_LOGIN_COMPLETE; ++frames)
    {
        game.frame(0.001);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_EQ(user->UserGuid(), 1001);
    EXPECT_EQ(user->NickName(), "Settler1001");
    EXPECT_EQ(user->GetGold(), 1000);
    EXPECT_EQ(user->GetCash(), 100);
    EXPECT_EQ(My<StaminaGauge>().userNowHealthGage, 30);
    EXPECT_TRUE(user->IsNicknameChangeable);
    EXPECT_EQ(takeReports(), std::vector<std::string>());

    sessionKey = user->Session_Key();
    EXPECT_EQ(ask("delaccount", {"1001", user->qh_LUD.social_id, user->GetData()}), Json::array());
    EXPECT_EQ(reply["retcd"], 0);
}

} // namespace
