// Signing in: what the server's answer makes of the player's state, and where the login goes from there.
#include "account/user_info_requests.h"

#include "core/game_time_manager.h"
#include "core/state_manager.h"
#include "data/cash_prices.h"
#include "data/game_data_manager.h"
#include "dungeon/stamina.h"
#include "engine/ui/label.h"
#include "events/gifts/popup_notice.h"
#include "heroes/book/hero_collection.h"
#include "shops/package_offers.h"
#include "tests/core/label_texts.h"
#include "tests/engine/ui/touch_screen.h"
#include "tests/user/asked_server.h"
#include "tutorial/tutorial_manager.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

using Requests = std::vector<std::string>;

// 52 values, as a server of the game sends them.
constexpr auto userArray =
    R"([10094, 7, 350, 1000, 100, 5, "20240101000000", "Nick", 12, 11, 0, 10, "241231230000", 30, 5,
    2, 1, 0, [1, 0, 1], "241230", 0, 0, -1, 3, 0, 250, [[4, 600]], 0, 40, 3, 70, 60, "20240101000000", "0", 2, "check", 6,
    1, [5.5, 8, 5], [[9, 2, 20]], "20250101120000", [1, 2], 4, [[0, 50, 1], [51, 100, 5]], [1, 0, 2], [1200, 2], [1, 1], 4,
    [301], 1, "", [17]])";

class SignInTest : public TouchScreen
{
protected:
    SignInTest()
    {
        player.game.services.quit = [this] { ++quits; };
        GameDataManager::Instance(); // the town has been there before
        std::map<int, std::string> texts;
        for (const int index : {89, 214, 356, 621, 832, 957, 958, 959, 1289, 1503})
            texts[index] = "text " + std::to_string(index);
        setTexts(texts);
    }

    void answer(const std::string& members)
    {
        DBCallBack_Get_UserInfo(parseAnswer("{" + members + "}", "test"));
        player.wait(0.1);
    }

    LOGIN_WORK_STATE login() const { return StateManager::Instance()->GetLogin_State(); }

    AskedServer server;
    Ref<UserDataManager> user = UserDataManager::Instance();
    int quits = 0;
};

TEST_F(SignInTest, AsksWithTheAccountOfTheDevice)
{
    user->qh_LUD.social_id = "QH-7";
    DBSend_Get_UserInfo();
    DBSend_CharStat();
    EXPECT_EQ(server.asked(), (Requests{R"(uinfo ["QH-7","1","",""])", R"(charstat ["0"])"}));
}

TEST_F(SignInTest, BringsTheWholeState)
{
    StaminaGauge& stamina = My<StaminaGauge>();
    user->AddGold(99, false); // of another account
    answer(std::string(R"("retcd": 0, "sdata": ["241231234500"], "ban": 0, "data": [)") + userArray + R"(, "key"])");

    EXPECT_EQ(login(), LI_LOGIN_COMPLETE);
    EXPECT_EQ(toText(GameTimeManager::Instance()->g_ServerTime).substr(0, 10), "2412312345");
    EXPECT_EQ(user->Session_Key(), "key");
    EXPECT_EQ(user->UserGuid(), 10094);
    EXPECT_EQ(user->UserLevel(), 7);
    EXPECT_EQ(user->UserExp(), 350);
    EXPECT_EQ(user->GetGold(), 1000);
    EXPECT_EQ(user->GetCash(), 100);
    EXPECT_EQ(user->GetSocialPoint(), 5);
    EXPECT_EQ(user->GetCustomMileage(), 40);
    EXPECT_EQ(user->GetGachaMileage(), 60) << "no more than its limit, which comes later in the list";
    EXPECT_EQ(user->NickName(), "Nick");
    EXPECT_EQ(user->Have_HeroSlot(), 12);
    EXPECT_EQ(user->GetTotalPopulationLimit(), 5);
    EXPECT_EQ(stamina.GetUserHealthGage(), (std::array{12, 30})) << "45 minutes are two periods";
    EXPECT_NEAR(stamina.healthResetTime - stamina.GetHealthTime(), 900, 2);
    EXPECT_EQ(stamina.userResetGage, 2);
    EXPECT_EQ(stamina.healthItem_buyInfo, (std::array{1, 0, 2}));
    EXPECT_EQ(toText(stamina.healthCoolTime), "250101040000");
    EXPECT_TRUE(user->IsShowNewbieDailyBonus());
    EXPECT_FALSE(user->IsNicknameChangeable);
    EXPECT_TRUE(My<OfferHouses>().userADUnitReopenTimeArr[0].isSet());
    EXPECT_FALSE(My<OfferHouses>().userADUnitReopenTimeArr[1].isSet());
    EXPECT_EQ(TutorialManager::Instance()->workGuideFindDelayTime, 5.5f);
    const auto game = GameDataManager::Instance();
    EXPECT_EQ(game->happyPointDataList.size(), 2u);
    EXPECT_EQ(My<CashPrices>().transNeedGoldCashStandard, 250);
    EXPECT_EQ(My<PackageOffers>().StarterPackageAlarmAllData[9].maxLevel, 20);
    EXPECT_EQ(My<PopupNotices>().gPopupNoticeDBIndexList, std::vector{17});

    answer(std::string(R"("data": [)") + userArray + R"(, ""])");
    EXPECT_EQ(user->Session_Key(), "key");
    EXPECT_EQ(user->GetGold(), 1000) << "not twice as much";
    EXPECT_EQ(user->GetTotalPopulationLimit(), 5);
}

TEST_F(SignInTest, LeadsOnWhateverTheServerLeavesOut)
{
    answer(R"("data": [])");
    EXPECT_EQ(login(), LI_LOGIN_COMPLETE);
    EXPECT_EQ(user->UserLevel(), 1);

    StateManager::Instance()->SetLogin_State(LI_USERINFO_WAIT);
    answer(R"("data": [[10094, 7]])");
    EXPECT_EQ(login(), LI_LOGIN_COMPLETE);
    EXPECT_EQ(My<StaminaGauge>().healthResetTime, 1800);
    EXPECT_FALSE(user->DailyLastDay.isSet());
}

TEST_F(SignInTest, AsksAgainForPushMessages)
{
    std::string asking = userArray;
    asking.replace(asking.find("[[4, 600]], 0"), 13, "[[4, 600]], 1");
    for (const bool agrees : {true, false})
    {
        StateManager::Instance()->SetLogin_State(LI_USERINFO_WAIT);
        answer(R"("data": [)" + asking + "]");
        EXPECT_EQ(login(), LI_USERINFO_WAIT);
        EXPECT_TRUE(player.sees("text 959"));
        player.tap(agrees ? "okBtn" : "cancelBtn");
        EXPECT_EQ(login(), LI_LOGIN_COMPLETE);
        EXPECT_EQ(user->PushTerms(), agrees);
    }
}

TEST_F(SignInTest, LeadsToTheCharacterOfANewAccountAndAsksAfterThreeTries)
{
    for (int times = 0; times < 3; ++times)
    {
        answer(R"("retcd": 12)");
        EXPECT_EQ(login(), LI_INPUT_NAME_WAIT);
        player.wait(1);
        EXPECT_EQ(login(), LI_INPUT_NAME_START);
    }
    answer(R"("retcd": 12)");
    player.wait(1);
    EXPECT_EQ(login(), LI_INPUT_NAME_WAIT);
    EXPECT_TRUE(player.sees("text 832"));
    player.tap("okBtn");
    EXPECT_EQ(login(), LI_INPUT_NAME_START);
    answer(R"("retcd": 12)");
    player.wait(1);
    EXPECT_EQ(login(), LI_INPUT_NAME_START);
}

TEST_F(SignInTest, TellsWhyItWasRefused)
{
    struct Case
    {
        const char *answer, *message;
    };
    for (const Case& one : {Case{R"("retcd": 1009)", "Authentication failed."},
                            {R"("retcd": 1010)", "Authentication failed."},
                            {R"("retcd": 0, "ban": 9)", "text 1503"},
                            {R"("retcd": 0, "ban": 2)", "text 1289"}})
    {
        quits = 0;
        answer(one.answer);
        EXPECT_TRUE(player.sees(one.message)) << one.answer;
        player.tap("okBtn");
        EXPECT_EQ(quits, 1) << one.answer;
    }

    answer(R"("retcd": 40)");
    EXPECT_TRUE(player.sees("Please restart and try again [40]"));
    player.tap("okBtn");
    EXPECT_EQ(engine::takeReports(), Requests{"there is no scene 2"}) << "to the title, of which this test has none";
}

} // namespace
