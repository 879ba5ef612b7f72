// Signing in: which account the device plays, and what becomes of the platforms.
#include "account/auth_manager.h"

#include "account/account_requests.h"
#include "core/state_manager.h"
#include "custom/hv_char_customize_manager.h"
#include "engine/services.h"
#include "engine/text.h"
#include "heroes/work/buff_lab.h"
#include "tests/account/platforms.h"
#include "tests/account/saved_game.h"
#include "tests/core/label_texts.h"
#include "tests/user/asked_server.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;
using enum e_SocialPlatformType;

using Requests = std::vector<std::string>;

class Platforms : public SavedGame
{
protected:
    Platforms()
    {
        device().id = "device";
        device().advertisingId = "00000000-0000-0000-0000-000000000000";
        setTexts({{89, "OK"}, {953, "Cancel"}, {1418, "warning"}, {1419, "Which one?"}, {1748, "not yours"}});
        startAnew();
    }

    // As after a start of the game.
    void startAnew()
    {
        AuthManager::Instance()->object().destroy();
        player.wait(0.01);
        platforms->users.clear();
        platforms->accept = true;
        auth = AuthManager::Instance();
        auth->InitCI();
    }

    void answerSocial(const std::string& members)
    {
        DBCallBack_SocialAccountConnect(parseAnswer("{" + members + "}", "test"));
        player.wait(0.1);
    }

    // The player signs in on Google Play, and the server tells whose it is.
    void signIn(const std::string& ours, const std::string& theirs)
    {
        user->qh_LUD.social_id = ours;
        auth->SignIn(GooglePlay);
        server.asked();
        answerSocial(R"("pong": [1, 1, 0], "data": [0, ")" + theirs + R"(", "Nick"])");
    }

    void askToChoose()
    {
        signIn("QH-1", "QH-2");
        DBCallBack_CrashSocialAccount(
            parseAnswer(R"({"pong": [1, 0, "QH-2"], "data": [12, 34, "Mina", "241231235900", 5, 678, 9]})", "test"));
        player.wait(0.5);
    }

    TestPlatforms* platforms = &useTestPlatforms();
    AskedServer server;
    Ref<UserDataManager> user = UserDataManager::Instance();
    Ref<AuthManager> auth;
};

TEST_F(Platforms, AreFoundAgainAtTheNextStart)
{
    struct Case
    {
        const char *name, *preference, *value;
        std::vector<std::string> signedIn;
        const char* asked;
    };
    for (const Case& one : {
             Case{"a new device", "", "", {}, R"(social ["","3","device","0"])"},
             {"Google Play", "useGamePlatform", "1", {}, R"(social ["","1","GooglePlay-7","0"])"},
             {"Facebook", "facebookUID", "Facebook-7", {"Facebook"}, R"(social ["","0","Facebook-7","0"])"},
             {"Apple", "useApple", "Apple-7", {}, R"(social ["","5","Apple-7","0"])"},
         })
    {
        startAnew();
        for (const std::string& platform : one.signedIn)
            platforms->users[platform] = platform + "-7";
        if (const auto number = parseNumber<int>(one.value))
            preferences().set(one.preference, *number);
        else if (*one.preference)
            preferences().set(one.preference, one.value);
        auth->Init();
        EXPECT_EQ(server.asked(), Requests{one.asked}) << one.name;
        for (const char* key : {"useGamePlatform", "facebookUID", "useApple"})
            preferences().erase(key);
    }
    EXPECT_EQ(auth->ADID, "") << "only zeros";
    auth->Init();
    EXPECT_EQ(server.asked().size(), 1u) << "again, because nobody answered";
    auth->isFirstSocialCallOK = true;
    auth->Init();
    EXPECT_EQ(server.asked(), Requests());
}

TEST_F(Platforms, GuestsComeInWhereAPlatformRefuses)
{
    platforms->accept = false;
    for (const auto platform : {GooglePlay, GameCenter, Facebook, Apple, Gmail, None})
    {
        auth->SetCurSocialType(None);
        auth->SignIn(platform);
        EXPECT_EQ(server.asked(), Requests{R"(social ["","3","device","0"])"}) << PlatformName(platform);
    }

    StateManager::Instance()->Set_Game_scene_num(FIELD_GAME_SCENE);
    auth->SetCurSocialType(None);
    auth->SignIn(Apple);
    EXPECT_EQ(server.asked(), Requests()) << "who plays already has an account";
    EXPECT_EQ(auth->CurSocialType(), None);
}

TEST_F(Platforms, MeetTheAccountOfTheDevice)
{
    const std::string link = R"(social ["0","1","GooglePlay-7","1"])";
    struct Case
    {
        const char *ours, *theirs, *played;
        Requests asked;
    };
    for (const Case& one : {Case{"", "", "", {}},
                            {"", "QH-2", "QH-2", {}},
                            {"QH-1", "", "QH-1", {link}},
                            {"QH-1", "QH-1", "QH-1", {link}},
                            {"QH-1", "QH-2", "QH-1", {R"(socialuserinfo ["QH-2"])"}}})
    {
        startAnew();
        signIn(one.ours, one.theirs);
        const std::string name = std::string(one.ours) + " meets " + one.theirs;
        EXPECT_EQ(server.asked(), one.asked) << name;
        EXPECT_EQ(user->qh_LUD.social_id, one.played) << name;
        EXPECT_EQ(auth->IsGPLoginEnd(), one.asked.empty()) << name;
    }

    answerSocial(R"("pong": [1, 1, 0], "data": [1, "QH-1", "Nick"])");
    EXPECT_TRUE(auth->IsGPLoginEnd());
    EXPECT_TRUE(auth->IsGamePlatformLogin());
}

TEST_F(Platforms, AreLeftWhenTheServerRefuses)
{
    for (const char* answer : {R"("retcd": 3, "data": [0, "", ""])", R"("data": [])"})
    {
        startAnew();
        auth->SignIn(GooglePlay);
        answerSocial(answer);
        EXPECT_FALSE(auth->IsGamePlatformLogin()) << answer;
        EXPECT_TRUE(auth->IsGPLoginEnd()) << answer;
        EXPECT_EQ(auth->CurSocialType(), None) << answer;
    }
}

TEST_F(Platforms, ThatBelongToAnotherAccountLeadBackToTheLogin)
{
    StateManager::Instance()->Set_Game_scene_num(START_SCENE);
    for (const bool back : {false, true})
    {
        startAnew();
        signIn("QH-1", "");
        answerSocial(R"("pong": [1, 1, 0], "data": [1, "QH-2", "Nick", 1])");
        EXPECT_TRUE(player.sees("not yours"));
        EXPECT_FALSE(auth->IsGPLoginEnd());
        preferences().erase("IsRemainAuth");
        back ? player.pressBack() : player.tap("OK");
        EXPECT_EQ(preferences().number("IsRemainAuth"), 1);
        takeReports(); // there are no scenes here
    }
}

struct Choices : Analytics
{
    std::string& platform;

    explicit Choices(std::string& platform) : platform(platform) {}
    void send(std::string_view event, double, const OrderedJson& values) override
    {
        if (event == "Account_Connect_SELECT")
            platform = values["Platform"].get<std::string>();
    }
};

TEST_F(Platforms, LetThePlayerChooseBetweenTwoAccounts)
{
    std::string chosenOn;
    player.game.services.analytics = std::make_unique<Choices>(chosenOn);
    user->NickName() = user->qh_LUD.social_id = "QH-1";
    askToChoose();
    for (const char* text : {"Which one?", "-", "Mina", "Lv.34", "678", "12.31.2024 23:59"})
        EXPECT_TRUE(player.sees(text)) << text;
    player.pressBack();
    EXPECT_EQ(user->qh_LUD.social_id, "QH-1");
    EXPECT_FALSE(auth->IsGamePlatformLogin());
    player.wait(0.5);

    startAnew();
    platforms->users = {{"Facebook", "Facebook-7"}};
    askToChoose();
    player.tap("other/button");
    EXPECT_EQ(user->qh_LUD.social_id, "QH-2");
    EXPECT_TRUE(auth->IsGamePlatformLogin());
    EXPECT_FALSE(auth->IsFacebookLogined()) << "it belongs to the account that was left";
    EXPECT_EQ(chosenOn, "Google");
    takeReports(); // there are no scenes here
}

TEST_F(Platforms, WarnBeforeTheLastOneIsDropped)
{
    platforms->users = {{"GooglePlay", "g"}, {"Facebook", "f"}};
    auth->SignOut(Facebook, true);
    player.wait(0.1);
    EXPECT_EQ(auth->GetLinkedAccountCount(), 1);

    auth->SignOut(GooglePlay, false);
    EXPECT_TRUE(player.sees("warning"));
    player.tap("Cancel");
    EXPECT_EQ(auth->GetLinkedAccountCount(), 1);

    user->qh_LUD.social_id = "QH-1";
    auth->SignOut(GooglePlay, false);
    player.tap("OK");
    EXPECT_EQ(auth->GetLinkedAccountCount(), 0);
    EXPECT_EQ(preferences().number("IsRemainAuth"), 1);
    EXPECT_FALSE(auth->IsGPLoginEnd()) << "the start scene has to wait for the player";
    EXPECT_EQ(user->qh_LUD.social_id, "");
    takeReports(); // there are no scenes here
}

TEST_F(Platforms, AreLeftOnlyOnceThePlayerHasAgreed)
{
    constexpr int facebookPicture = 0, avatar = 2;
    HVCharCustomizeManager::Instance()->userCharCustomData.customCharSex = avatar;
    platforms->users = {{"Facebook", "f"}};
    user->UserGuid() = 9;
    user->ProfileIndex() = facebookPicture;
    StartBuffLabTimer();
    auth->SignOut(Facebook, true);
    player.tap("Cancel");
    EXPECT_EQ(user->ProfileIndex(), facebookPicture);
    EXPECT_EQ(server.asked(), Requests());

    auth->SignOut(Facebook, true);
    player.tap("OK");
    EXPECT_EQ(server.asked().front(), R"(setphoto ["9","2"])");
    EXPECT_EQ(auth->GetLinkedAccountCount(), 0);
    EXPECT_FALSE(My<LabWorks>().Co_BuffSystem.lasts()) << "the labs are another account's from now on";
    takeReports(); // there are no scenes here
}

TEST_F(Platforms, TellWhoThePlayerIs)
{
    constexpr int avatar = 2;
    HVCharCustomizeManager::Instance()->userCharCustomData.customCharSex = avatar;
    user->UserGuid() = 9;
    user->FBInterRewardState = 2;
    auth->SignIn(Facebook);
    EXPECT_EQ(server.asked(),
              (Requests{R"(social ["","0","Facebook-7","0"])", R"(setphoto ["9","0"])", R"(setphoto ["9","0"])"}));

    static_cast<TestNetwork&>(*services().socialNetwork).picture = R"({"picture": {"data": {"is_silhouette": true}}})";
    auth->FacebookGetUserThumbnail();
    EXPECT_EQ(server.asked(), (Requests{R"(setphoto ["9","2"])"})) << "a silhouette is no picture";
}

// A device that can't store the other account must not play it, nor wait for ever.
TEST_F(Platforms, AreLeftWhenTheirAccountCannotBeSaved)
{
    user->qh_LUD.social_id = "QH-1";
    std::filesystem::create_directories(folder + "/QH_LUD.dat/in the way");
    auth->SignIn(GooglePlay);
    auth->SelectConnectId("QH-2");
    EXPECT_EQ(user->qh_LUD.social_id, "QH-1");
    EXPECT_TRUE(auth->IsGPLoginEnd());
    EXPECT_FALSE(auth->IsGamePlatformLogin());

    DBCallBack_Get_Newsid(parseAnswer(R"({"data": ["QH-3"]})", "test"));
    EXPECT_EQ(StateManager::Instance()->GetLogin_State(), LI_POPUP_ALERT);
    EXPECT_EQ(StateManager::Instance()->GetLogin_Alert_Type(), POPUP_ALERT_CAN_NOT_SAVE_NEWID);
    EXPECT_EQ(user->qh_LUD.social_id, "QH-1");
    EXPECT_EQ(takeReports().size(), 2u);
}

} // namespace
