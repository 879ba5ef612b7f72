#include <gtest/gtest.h>

#include "core/local_push.h"

#include "core/game_time_manager.h"
#include "core/game_util_manager.h"
#include "core/state_manager.h"
#include "data/shared_tables.h"
#include "engine/runtime.h"
#include "tests/core/noted_calls.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

constexpr int wheat = 100, woods = 105, tomorrow = 118; // ids

class LocalPush : public testing::Test
{
protected:
    LocalPush()
    {
        game.services.notifications = std::make_unique<NotedCalls>(noted);
        StateManager::Instance()->curRunFieldState = RUN_MY_FIELD;
        beginAt(10);
        localPushTableData.loadText(R"({"localpush": [
            {"type": 0, "type2": 1, "push_conv": "Ripe!", "value": 0, "option_text": "Goods", "group": 1},
            {"type": 5, "type2": 2, "push_conv": "Back!", "value": 0, "option_text": "Expeditions", "group": 2},
            {"type": 16, "type2": 2, "push_conv": "", "value": 0, "option_text": "Expeditions", "group": 2},
            {"type": 18, "type2": 3, "push_conv": "Come back!", "value": 86400, "option_text": "Town", "group": 3}]})");
    }

    void beginAt(int hour)
    {
        const Instant zone = localNow() - (utcNow() - Instant());
        setUtcNow(*toInstant({2026, 12, 24, hour, 0, 0}) - (zone - Instant()));
        GameTimeManager::Instance()->g_ServerTime = utcNow();
    }

    static Instant in(int minutes) { return GameTimeManager::Instance()->g_ServerTime + std::chrono::minutes(minutes); }

    // What the device has been told for the time of the player's absence.
    std::map<int, Notification>& leave()
    {
        ResetAllLocalNotification(true);
        return noted;
    }

    Runtime game{{}};
    std::map<int, Notification> noted;
};

TEST_F(LocalPush, OfEachTypeTheLatestEndCounts)
{
    AddLocalPushData({PRODUCT_V1, "north", in(60)});
    AddLocalPushData({PRODUCT_V1, "south", in(120)});
    AddLocalPushData({PRODUCT_V1, "east", in(0)}); // over already
    EXPECT_TRUE(noted.empty()) << "while the player is here";
    EXPECT_EQ(leave()[wheat].delay, 120 * 60);
    EXPECT_EQ(noted[wheat].message, "Ripe!");
    EXPECT_EQ(noted[wheat].title, "Quillhaven");

    RemoveLocalPushData(PRODUCT_V1, "south");
    EXPECT_EQ(leave()[wheat].delay, 60 * 60);
    ResetLocalPushData(PRODUCT_V1, "north", 600);
    EXPECT_EQ(leave()[wheat].delay, 50 * 60);
    RemoveLocalPushData(PRODUCT_V1, "north");
    EXPECT_FALSE(leave().contains(wheat));
}

TEST_F(LocalPush, ExpeditionsAreKnownByBoardAndSlot)
{
    AddLocalPushDataForDungeon(3, 0, in(30));
    AddLocalPushDataForDungeon(3, 1, in(20));
    AddLocalPushDataForDungeon(9, 0, in(20)); // no such board
    EXPECT_EQ(leave()[woods].delay, 30 * 60);
    ResetLocalPushDataForDungeon(3, 0, 900);
    EXPECT_EQ(leave()[woods].delay, 20 * 60);
    RemoveLocalPushDataForDungeon(3, 1);
    EXPECT_EQ(leave()[woods].delay, 15 * 60);
}

TEST_F(LocalPush, SomeEndsAreNotWorthACall)
{
    GameUtilManager::Instance()->PushMinSecTable[0] = 3600;
    AddLocalPushDataForPushType(PRODUCT_V1, in(59), "");
    AddLocalPushDataForPushType(LAB_COMPLETE, in(90), "");   // has no words
    AddLocalPushDataForPushType(DAILY_BONUS, in(90), "");    // has no row
    AddLocalPushDataForPushType(DUNGEON_FOREST, in(70), ""); // takes the earlier one's place
    AddLocalPushDataForPushType(DUNGEON_FOREST, in(60), "");
    leave();
    EXPECT_EQ(noted.size(), 2u) << "tomorrow's greeting is the other one";
    EXPECT_EQ(noted[woods].delay, 60 * 60);
}

TEST_F(LocalPush, PlayersChooseWhatTheyHearOf)
{
    EXPECT_EQ(IsPushTypeAgreeList(), (std::vector<int>{1, 2, 3}));
    EXPECT_EQ(GetLocalPushOptionText(2), "Expeditions");
    AddLocalPushDataForPushType(PRODUCT_V1, in(60), "");
    EXPECT_TRUE(leave().contains(wheat)) << "unless they say no";
    SetPushTypeAgree(1, false);
    EXPECT_FALSE(leave().contains(wheat));
    EXPECT_TRUE(noted.contains(tomorrow));
    EXPECT_FALSE(CheckPushTypeDisagreeAll());
    SetPushTypeAgreeAll(false);
    EXPECT_TRUE(CheckPushTypeDisagreeAll());
    SetPushTypeAgreeAll(true);
    UserDataManager::Instance()->SetPushTerms(false);
    EXPECT_TRUE(leave().empty());
}

TEST_F(LocalPush, NobodyIsWokenWhoDoesNotWantIt)
{
    struct Case
    {
        int now;        // local hour
        bool isNightOk; // to the player
        int greeting;   // seconds until tomorrow's
    };
    constexpr int day = 86400, hour = 3600;
    const Case cases[] = {{20, false, day},
                          {22, false, day + 10 * hour + 30}, // the next morning, 08:00:30
                          {6, false, day + 2 * hour + 30},
                          {22, true, day}};
    for (const Case& each : cases)
    {
        beginAt(each.now);
        UserDataManager::Instance()->SetNightPushTerms(each.isNightOk);
        AddLocalPushDataForPushType(PRODUCT_V1, in(30), "");
        EXPECT_EQ(leave()[tomorrow].delay, each.greeting) << each.now;
        EXPECT_EQ(noted.contains(wheat), each.now == 20 || each.isNightOk) << each.now;
    }
}

TEST_F(LocalPush, OnlyTheOwnTownCalls)
{
    AddLocalPushDataForPushType(PRODUCT_V1, in(60), "");
    StateManager::Instance()->curRunFieldState = RUN_FRIEND_FIELD;
    AddLocalPushDataForPushType(DUNGEON_FOREST, in(60), "");
    RemoveLocalPushDataForPushType(PRODUCT_V1, "");
    leave();
    EXPECT_TRUE(noted.contains(wheat));
    EXPECT_FALSE(noted.contains(woods));
    InitLocalNotification();
    EXPECT_TRUE(leave().empty());
}

} // namespace
