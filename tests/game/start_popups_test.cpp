/*
 * Runs the series of popups that follows the loading of a town. SetStartPopupQueue starts it, a
 * flag for each type tells how far it has come, and DequeueStartPopup lets it go on after a popup
 * that holds it. The tests follow the order, the player's level, the answers about the daily bonus
 * and a second start.
 */
#include "core/state_manager.h"
#include "events/gifts/daily_bonus.h"
#include "quests/quest_manager.h"
#include "tests/ui/screens.h"
#include "town/editing/field_input_manager.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

class StartPopups : public Screens
{
protected:
    StartPopups()
    {
        FieldInputManager::Instance()->LoadGameObject();
        StateManager::Instance()->activeGameClose = true; // the server is not asked
    }

    bool cameTo(e_StartPopupType type) const { return screens->CheckStartPopupFlag(type); }

    void waitFor(e_StartPopupType type)
    {
        player.waitUntil([=, this] { return cameTo(type); });
    }

    int& level = UserDataManager::Instance()->UserLevel();
};

TEST_F(StartPopups, ComeOneByOneWhileTheTownIsQuiet)
{
    level = 5;
    // Makes the start of a new battle pass season part of the series.
    QuestManager::Instance()->battlePassData.newSeason = 1;
    // An open window holds the series back: after three seconds nothing has come, and only closing
    // it lets the first popup through.
    const auto ware = open(e_UiPanel_Ware);
    screens->SetStartPopupQueue();
    player.wait(3);
    EXPECT_FALSE(cameTo(e_StartPopupType_OFFERWALL_NOTICE));
    screens->CloseUiPanelGameObj(ware);
    waitFor(e_StartPopupType_OFFERWALL_NOTICE);
    EXPECT_FALSE(cameTo(e_StartPopupType_NEWBIE_DAILY_BONUS));
    waitFor(e_StartPopupType_DAILY_BONUS);
    // The daily bonus keeps its place until it is dequeued, however quiet the town is.
    player.wait(3);
    EXPECT_FALSE(cameTo(e_StartPopupType_SEASON_EVENT));

    screens->DequeueStartPopup(); // as the daily bonus does when the player has closed it
    waitFor(e_StartPopupType_SEASON_EVENT);
    waitFor(e_StartPopupType_NEW_BATTLEPASS_SEASON);
    EXPECT_TRUE(isOpen(e_UiPanel_BattlePassSeasonStart));
    player.wait(3);
    EXPECT_FALSE(cameTo(e_StartPopupType_NOTICE_POPUP));
    player.pressBack();
    waitFor(e_StartPopupType_NOTICE_POPUP);
}

TEST_F(StartPopups, EndWhereThePlayerIsTooYoung)
{
    // One level below that of the other tests. The series gets as far as the newbie bonus and
    // stops before the daily one.
    level = 4;
    screens->SetStartPopupQueue();
    player.wait(5);
    EXPECT_TRUE(cameTo(e_StartPopupType_NEWBIE_DAILY_BONUS));
    EXPECT_FALSE(cameTo(e_StartPopupType_DAILY_BONUS));
}

TEST_F(StartPopups, TheGiftOfTheDayHoldsUpTheOthersOnlyWhileItIsShown)
{
    const struct
    {
        const char* answer;
        bool isShown;
    } cases[] = {
        {R"({"retcd": 3, "pong": [1, 0]})", false},
        {R"({"pong": [1, 0], "data": []})", false},
        {R"({"pong": [1, 0], "data": [2, "261224000000", [[[1, 0, 100]]], []]})", false}, // nothing new today
        {R"({"pong": [1, 0], "data": [2, "261224000000", [[[1, 0, 100]]], [1]]})", true},
        {R"({"pong": [1, 1], "data": [2, "261224000000", [[[1, 0, 100]]], []]})", true}, // the player wants to see
    };
    level = 5;
    for (const auto& [answer, isShown] : cases)
    {
        SCOPED_TRACE(answer);
        // The flags of the case before are still set. Without this the wait for the daily bonus
        // would end at once and the answer would come too early.
        screens->RestStartPopupFlag();
        screens->SetStartPopupQueue();
        waitFor(e_StartPopupType_DAILY_BONUS);
        // The constructor keeps the server from being asked, so the answer is handed to the
        // callback by hand.
        DBCallBack_GetDailyBonusInfoForThreeConsecutive(parseAnswer(answer, "test"));
        player.wait(1);
        EXPECT_EQ(isOpen(e_UiPanel_DailyBonus), isShown);
        EXPECT_EQ(cameTo(e_StartPopupType_SEASON_EVENT), !isShown);
        // A bonus left open would hold up the series of the next case.
        if (isShown)
            screens->CloseUiPanelGameObj(screens->GetUiPanelArr(e_UiPanel_DailyBonus));
    }
    EXPECT_EQ(UserDataManager::Instance()->LastDailyBonusIndex, 2);
}

TEST_F(StartPopups, AreOneSeriesHoweverOftenTheTownLoads)
{
    level = 5;
    screens->SetStartPopupQueue();
    player.wait(0.3);
    screens->SetStartPopupQueue();
    player.wait(0.3);
    // By now 0.6 seconds have passed since the first start but only 0.3 since the second. The
    // first popup comes between 0.3 and 0.6 seconds after the second start, so the delay began
    // again.
    EXPECT_FALSE(cameTo(e_StartPopupType_OFFERWALL_NOTICE)); // it waits anew
    screens->DequeueStartPopup();                            // and nobody overtakes it
    player.wait(0.3);
    EXPECT_TRUE(cameTo(e_StartPopupType_OFFERWALL_NOTICE));
    EXPECT_FALSE(cameTo(e_StartPopupType_NEWBIE_DAILY_BONUS));
}

} // namespace
