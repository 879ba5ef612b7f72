// What the server reads about accounts, and what its answers lead to.
#include "account/account_requests.h"

#include "core/state_manager.h"
#include "net/server_clock_requests.h"
#include "tests/account/platforms.h"
#include "tests/account/saved_game.h"
#include "tests/core/label_texts.h"
#include "tests/user/asked_server.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

using Requests = std::vector<std::string>;

class AccountRequests : public SavedGame
{
protected:
    AccountRequests()
    {
        user->UserGuid() = 9;
        user->qh_LUD.social_id = "QH-1";
        AuthManager::Instance()->UUID = "device";
        setTexts({{89, "OK"}, {1496, "farewell"}, {1502, "refused"}});
    }

    AskedServer server;
    Ref<UserDataManager> user = UserDataManager::Instance();
    Ref<StateManager> state = StateManager::Instance();
};

TEST_F(AccountRequests, AreWrittenAsTheServerReadsThem)
{
    constexpr auto apple = e_SocialPlatformType::Apple;
    struct Case
    {
        std::function<void()> send;
        const char *request, *ping;
    };
    user->SavePassGameTerms();
    for (const Case& one : {
             Case{[] { DBSend_Get_Newsid(); }, R"(newsid "[]")", R"(["1"])"},
             {[] { DBSend_Get_Account_HV(); }, R"(addaccount1 ["QH-1","US","2","0",["1","1","1","0"],"device"])",
              R"(["2"])"},
             {[] { DBSend_SocialAccountConnect(apple, "a", e_SocialConnectType::CheckConnect); },
              R"(social ["","5","a","0"])", R"(["3","5","0",""])"},
             {[] { DBSend_SocialAccountConnect(apple, "a", e_SocialConnectType::Connect); },
              R"(social ["9","5","a","1"])", R"(["4","5","0",""])"},
             {[] { DBSend_CrashSocialAccount("QH-2", 0); }, R"(socialuserinfo ["QH-2"])", R"(["5","0","QH-2"])"},
             {[] { DBSend_FacebookInterwork(ClaimReward, "f"); }, R"(fbinter ["9","2","f"])", R"(["6","2"])"},
             {[] { DBSend_SetProfile(4); }, R"(setphoto ["9","4"])", R"(["7"])"},
             {[] { DBSend_SetServerLanguage(); }, R"(setlang ["9","EN"])", R"(["8"])"},
             {[] { DBSend_UpdateTerms(); }, R"(updateterms ["9","1","0"])", R"(["9"])"},
             {[] {
                  DBSend_OrvaneSendPush("s", "t", "n", {"x", "y"}, "m", "e", "p", "r");
              },
              R"(sendpush ["s","t","n",["x","y"],"m","e","p","r"])", R"(["10"])"},
             {[] { DBSend_OrvaneSendPush("s", "t", "n", {}, "m", "e", "p", "r"); },
              R"(sendpush ["s","t","n","m","e","p","r"])", R"(["11"])"},
         })
    {
        one.send();
        EXPECT_EQ(server.asked(), Requests{one.request});
        EXPECT_EQ(server.lastPings, Requests{one.ping});
    }

    user->UserGuid() = 0;
    DBSend_SetProfile(4);
    EXPECT_EQ(server.asked(), Requests()) << "there is no account yet";
}

TEST_F(AccountRequests, ANewAccountSignsInAtOnce)
{
    DBCallBack_Get_Newsid(parseAnswer(R"({"data": ["QH-5"]})", "test"));
    EXPECT_EQ(server.asked(), Requests{R"(uinfo ["QH-5","1","",""])"});
    EXPECT_EQ(state->GetLogin_State(), LI_USERINFO_WAIT);

    DBCallBack_Get_Newsid(parseAnswer(R"({"data": []})", "test"));
    EXPECT_EQ(server.asked(), Requests());
    EXPECT_EQ(state->GetLogin_State(), LI_POPUP_ALERT) << "the player hears of it";
    EXPECT_EQ(state->GetLogin_State_Next(), LI_LOGIN_START) << "and tries again";
    EXPECT_EQ(user->qh_LUD.social_id, "QH-5");
}

TEST_F(AccountRequests, TheRewardForLinkingIsClaimedAndThenGranted)
{
    const auto answer = [this](int type, const std::string& data) {
        DBCallBack_FacebookInterwork(
            parseAnswer(R"({"pong": [1, )" + std::to_string(type) + R"(], "data": )" + data + "}", "test"));
    };
    answer(AskForOffer, "[1, 0, 25]");
    EXPECT_TRUE(user->ShowFBInterState);
    answer(ClaimReward, "[1, 0, 25]");
    EXPECT_EQ(server.asked(), Requests{R"(fbinter ["9","3",""])"});

    answer(GrantReward, "[1, 0, 25]");
    EXPECT_EQ(user->GetCash(), 0) << "not before the town is there";
    state->game_Load_Stage = LOAD_DATA_END;
    answer(GrantReward, "[1, 0, 25]");
    EXPECT_EQ(user->GetCash(), 25);
    EXPECT_EQ(user->FBInterRewardState, 2);
    answer(ClaimReward, "[]");
    answer(GrantReward, "[]");
    EXPECT_EQ(user->GetCash(), 50) << "what was offered";
    EXPECT_FALSE(user->ShowFBInterState);
}

TEST_F(AccountRequests, ADeletedAccountIsForgottenAndTheGameCloses)
{
    int quits = 0;
    player.game.services.quit = [&] { ++quits; };
    TestPlatforms& platforms = useTestPlatforms();
    platforms.users = {{"GooglePlay", "g"}};

    DBCallBack_DeleteAccount(parseAnswer(R"({"retcd": 4})", "test"));
    player.tap("OK");
    EXPECT_EQ(user->qh_LUD.social_id, "QH-1");
    EXPECT_EQ(quits, 0);

    DBCallBack_DeleteAccount(parseAnswer(R"({"retcd": 0})", "test"));
    EXPECT_TRUE(player.sees("farewell"));
    EXPECT_EQ(user->qh_LUD.social_id, "");
    EXPECT_TRUE(platforms.users.empty());
    player.tap("OK");
    EXPECT_EQ(quits, 1);

    DBCallBack_DeleteAccount(parseAnswer(R"({"retcd": 0})", "test"));
    player.pressBack();
    EXPECT_EQ(quits, 2) << "there is nobody left to play on";
}

} // namespace
