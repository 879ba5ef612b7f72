// Points with the partner, whom a small server plays.
#include "services/reward_bridge_aes.h"

#include "engine/json.h"
#include "services/ui_panel_reward_bridge.h"
#include "tests/engine/ui/touch_screen.h"
#include "tests/user/asked_server.h"
#include "ui/open_screen.h"

namespace
{

using namespace quillhaven;

const std::string accountKey(32, 'a');

class Points : public TouchScreen
{
protected:
    Points()
    {
        partner.Post("/GameGetDAccountDfcry/", [this](const auto& request, auto& response) {
            const Json question = open(request, accountKey);
            EXPECT_EQ(question["gameAccountTypeID"], "");
            EXPECT_EQ(question["gSN"], 7);
            seal(response, accountResult, {{"dAccountSN", 1234567890123}, {"auk", key}}, accountKey);
        });
        partner.Post("/GameRBUPDDfcry/", [this](const auto& request, auto& response) {
            const Json question = open(request, key);
            const std::string former = key;
            if (status == 200)
                key = std::string(32, char(key[0] + 1));
            const std::lock_guard lock(mutex);
            points.push_back(question["rb"]);
            response.status = status;
            seal(response, pointResult, {{"rb", question["rb"]}, {"overUserRB", over}, {"overGameRB", 0}, {"auk", key}},
                 former);
        });
        partner.Post("/DailyLogin", [this](const auto& request, auto&) {
            const std::lock_guard lock(mutex);
            logins.push_back(request.body);
        });
        const std::string address = "http://" + partner.start() + "/";
        bridge->partner = {.accounts = address,
                           .pages = address,
                           .log = address,
                           .companyNumber = 5,
                           .gameNumber = 7,
                           .accountKey = accountKey};
        bridge->InitRB();
        bridge->SetRewardData({.state = 0, .dragon = 3, .video = 4, .mostVideos = 2});
    }

    static Json open(const httplib::Request& request, const std::string& key)
    {
        return Json::parse(AES::AESDecrypt256(Json::parse(request.body)["data"].get<std::string>(), key));
    }
    static void seal(httplib::Response& response, int result, const Json& answer, const std::string& key)
    {
        const Json whole{{"result", result}, {"data", AES::AESEncrypt256(answer.dump(), key)}};
        response.set_content(whole.dump(), "application/json");
    }

    std::vector<int> earned() // since the last time
    {
        player.wait(0.5);
        const std::lock_guard lock(mutex);
        return std::exchange(points, {});
    }

    std::mutex mutex;
    std::vector<int> points;
    std::vector<std::string> logins;
    std::string key = std::string(32, 'b'); // of the next points
    int accountResult = 1, pointResult = 1, status = 200, over = 0;

    AskedServer server;
    TestServer<> partner;
    Ref<RewardBridgeAES> bridge = RewardBridgeAES::Instance();
};

TEST_F(Points, AreSealedAsThePartnerKnowsThem)
{
    // Made with another program: openssl enc -aes-256-cbc -K 6161… -iv 00…
    EXPECT_EQ(AES::AESEncrypt256(R"({"rb":6})", accountKey), "nweZK3wkXMF3XN6WF@qZqw==");
    EXPECT_EQ(AES::AESDecrypt256("nweZK3wkXMF3XN6WF@qZqw==", accountKey), R"({"rb":6})");
    EXPECT_EQ(AES::AESDecrypt256("?", accountKey), "");
}

TEST_F(Points, ComeOneAfterTheOtherEachWithItsKey)
{
    bridge->RBStart();
    EXPECT_EQ(earned(), std::vector<int>{2}) << "for coming today";
    EXPECT_EQ(bridge->conncet_state, RewardBridgeAES::Connected);
    EXPECT_EQ(bridge->GetRB_SN(), 1234567890123);
    EXPECT_EQ(logins, std::vector<std::string>{R"({"cSN":5,"gSN":7,"gameAccountTypeID":"","gameAccountType":2})"});

    for (const int kind : {RewardBridgeAES::DragonDelivery, RewardBridgeAES::Video, RewardBridgeAES::Video,
                           RewardBridgeAES::Video}) // one more than there are
        bridge->GetRewardBridgePoint(kind);
    EXPECT_EQ(earned(), (std::vector<int>{3, 4, 4}));
    EXPECT_FALSE(bridge->CanWatchingAD());

    bridge->RBStart();
    EXPECT_EQ(earned(), std::vector<int>()) << "once a day";
    EXPECT_EQ(logins.size(), 1u);
}

TEST_F(Points, CountNoVideoThatBroughtNone)
{
    bridge->RBStart();
    earned();
    status = 500;
    bridge->GetRewardBridgePoint(RewardBridgeAES::Video);
    bridge->GetRewardBridgePoint(RewardBridgeAES::Video);
    earned();
    EXPECT_TRUE(bridge->CanWatchingAD()) << "the line broke";
    status = 200;
    pointResult = 10202; // the account is full
    for (int tries = 0; tries < 3; ++tries)
        bridge->GetRewardBridgePoint(RewardBridgeAES::Video);
    EXPECT_EQ(earned().size(), 1u);
    EXPECT_EQ(bridge->over_reward_state, 30);
    EXPECT_TRUE(bridge->CanWatchingAD());
}

TEST_F(Points, NeedAnAccount)
{
    std::string opened;
    services().openAddress = [&](const std::string& address) { opened = address; };
    accountResult = 10300;
    bridge->RBStart();
    EXPECT_EQ(earned(), std::vector<int>());
    EXPECT_EQ(bridge->conncet_state, RewardBridgeAES::NoAccount);
    bridge->RBMakeAccout();
    EXPECT_NE(opened.find("DFLGame/?CSN=5&GSN=7&GameAccountType=2&GameAccountTypeID=&GameMarketType=1"), opened.npos);
    opened.clear();
    bridge->RBMakeAccout();
    EXPECT_EQ(opened, "") << "one page is enough";

    bridge->InitRB(); // switched off, until the server says otherwise
    bridge->RBStart();
    player.wait(0.2);
    EXPECT_EQ(bridge->conncet_state, RewardBridgeAES::Idle);
}

} // namespace
