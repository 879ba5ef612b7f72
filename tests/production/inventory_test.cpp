/*
 * Tests what the player owns, from materials and gold to stored buildings, and how gifts are
 * reported to the server. The tests call the inventory's functions and read the outcome from the
 * managers, which hold the state, or from AskedServer, which holds the requests. Requests leave
 * one at a time, so the order in which the test reads them and runs frames matters.
 */
#include "production/storehouse/inventory.h"

#include <gtest/gtest.h>

#include "data/game_data_manager.h"
#include "production/storehouse/hero_items.h"
#include "production/storehouse/material_tables.h"
#include "tests/user/asked_server.h"
#include "town/units/save_activity_requests.h"
#include "town/units/unit_tables.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

using Stacks = std::vector<s_MaterialInven>;

class InventoryTest : public testing::Test
{
protected:
    InventoryTest()
    {
        materialAllData.loadText(R"([{"material_index": 100}, {"material_index": 200}])");
        user->UserGuid() = 7;
    }

    // Stands first because members are built in this order and destroyed in reverse: the runtime
    // is there before the managers are asked for, and outlives the references to them.
    Runtime runtime{{}};
    AskedServer server;
    Ref<GameDataManager> game = GameDataManager::Instance();
    Ref<UserDataManager> user = UserDataManager::Instance();
};

TEST_F(InventoryTest, WhatChangedLastStandsLast)
{
    InsertMaterialInven(100, 3, true);
    InsertMaterialInven(200, 1, true);
    // Adding to a stack moves it to the end, so 100 now stands after 200 with 3 + 5 = 8. Adding 0
    // to 200 changes neither its amount nor its place.
    InsertMaterialInven(100, 5, false);
    InsertMaterialInven(200, 0, false);
    EXPECT_EQ(game->materialAllInvenData, (Stacks{{200, 1}, {100, 8}}));
    // A negative amount takes nothing away: 200 still has its 1, as the -6 below shows.
    DeleteMaterialInven(200, -1);
    // The result is what would be left. A material that is not held gives 0, and taking 7 from 1
    // gives -6, after which the stack is gone from the list.
    EXPECT_EQ(DeleteMaterialInvenCount(300, 1), 0);
    EXPECT_EQ(DeleteMaterialInvenCount(100, 2), 6);
    EXPECT_EQ(DeleteMaterialInvenCount(200, 7), -6);
    EXPECT_EQ(game->materialAllInvenData, (Stacks{{100, 6}}));
}

TEST_F(InventoryTest, ARewardReachesThePlayerByItsKind)
{
    AddInvenItem({e_RewardType::Gold, 0, 50});
    AddInvenItem({e_RewardType::RouletteStar, 0, 7});
    AddInvenItem({e_RewardType::Cash, 0, 5});
    AddInvenItem({e_RewardType::Mater, 100, 4});
    AddInvenItem({e_RewardType::Accessory, 9, 3}); // one, whatever the amount
    AddInvenItem({e_RewardType::NoAds, 1, 1});
    // Roulette stars are paid out as gold: 50 + 7.
    EXPECT_EQ(user->GetGold(), 57);
    EXPECT_EQ(user->GetCash(), 5);
    EXPECT_EQ(game->materialAllInvenData, (Stacks{{100, 4}}));
    ASSERT_EQ(My<HeroItems>().userAccessoryInvenList.size(), 1u);
    EXPECT_EQ(My<HeroItems>().userAccessoryInvenList[0].accessor_count, 1);

    DeleteInvenItem({e_RewardType::Gold, 0, 20});
    DeleteInvenItem({e_RewardType::Mater, 100, 1});
    // Taking the last one removes the entry itself; no row with a count of 0 stays behind.
    DeleteInvenItem({e_RewardType::Accessory, 9, 1});
    EXPECT_TRUE(My<HeroItems>().userAccessoryInvenList.empty());
    EXPECT_EQ(user->GetGold(), 37);
    EXPECT_EQ(game->materialAllInvenData, (Stacks{{100, 3}}));
    // Without IsUpdateServer everything above stays within the game.
    EXPECT_EQ(server.asked(), std::vector<std::string>{});
}

TEST_F(InventoryTest, TheServerHearsOfWhatTheGameGives)
{
    setUtcNow(*toInstant({2026, 12, 23, 15, 4, 5}));
    const auto calls = DBSendManager::Instance();
    AddInvenItem({e_RewardType::Cash, 0, 5}, {.IsUpdateServer = true});
    // Cash is not sent, even when an update is asked for.
    EXPECT_EQ(calls->exp_call_count, 0);

    Add_SaveActivity_List(e_RewardType::Exp, 30, 0); // goes with the next
    AddInvenItem({e_RewardType::Mater, 100, 4},
                 {.IsUpdateServer = true, .saveType = e_SaveActivityType::CHAR, .saveList = {12}});
    AddInvenItem({e_RewardType::Gold, 0, 50}, {.IsUpdateServer = true});
    // Three gifts make two calls, because the experience travels with the material. Nothing is
    // then left to send, so SaveActivity_list() returns false.
    EXPECT_EQ(calls->exp_call_count, 2);
    EXPECT_FALSE(SaveActivity_list());

    // Each entry is written as kind, amount, index, while a reward names the index first: material
    // 100 with amount 4 becomes "5","4","100". After the entries come the save type and its list.
    for (const char* expected : {R"(saveactivity ["7",[["3","30","0"],["5","4","100"]],"3",["12"],)",
                                 R"(saveactivity ["7",[["1","50","0"]],"0","",)"})
    {
        const auto asked = server.asked(); // the next one leaves once this is answered
        // Exactly one request at a time: the gold must not leave along with the first.
        ASSERT_EQ(asked.size(), 1u);
        EXPECT_TRUE(asked[0].starts_with(expected)) << asked[0];
        // The hour 15 is written as 03 in the ping.
        EXPECT_NE(server.lastPings[0].find("2026/12/23 03.04.05.000"), std::string::npos) << server.lastPings[0];
        // The next request needs a frame to get on its way.
        runtime.frame(1. / 60);
    }

    DBCallBack_Get_SaveActivity(parseAnswer(R"({"pong": [1, "2026/12/23 03.04.05.000"]})", "test"));
    EXPECT_EQ(calls->exp_call_count, 1);
}

TEST_F(InventoryTest, PowerItemsAreCountedByKind)
{
    My<HeroItems>().userPowerItemInvenList = {{1, 3}, {2, 4}};
    // Kind 3 is not held: the result is 0 and nothing is added. For kind 1 the count is set, not
    // added to, so 3 becomes 5 and not 8. Setting it to 0 gives 2, and then there is none left to
    // take.
    EXPECT_EQ(PowerItemInvenDataUpdate(3, 5), 0);
    EXPECT_EQ(PowerItemInvenDataUpdate(1, 5), 1);
    EXPECT_EQ(PowerItemInvenDataByIndex(1).item_count, 5);
    EXPECT_EQ(PowerItemInvenDataUpdate(1, 0), 2);
    EXPECT_FALSE(SubPowerItemInvenList(1));
    EXPECT_TRUE(SubPowerItemInvenList(2));
}

TEST_F(InventoryTest, BuildingsWaitInStorage)
{
    _fieldUnit_DB.loadText(R"({"fieldunit": [{"unit_index": 4, "unit_type": 9}]})");
    for (const char* guid : {"A", "B", "C"})
        BuildingInvenAddData(4, guid);
    // A building without a row in the table is stored all the same.
    BuildingInvenAddData(5, "D");
    // Counts the single buildings, not the kinds: three of 4 and one of 5.
    EXPECT_EQ(BuildingInvenCount(), 4);
    EXPECT_EQ(game->buildingInvenAllData[4].uType, FIELD_DECO);

    BuildingInvenRemoveData(4, "B"); // sold
    BuildingInvenRemoveData(4, "");
    EXPECT_EQ(game->buildingInvenAllData[4].guidList, std::vector<std::string>{"C"});
    BuildingInvenRemoveData(5, "D");
    // The entry went with its last building, and removing it once more must change nothing.
    BuildingInvenRemoveData(5, "D");
    EXPECT_FALSE(game->buildingInvenAllData.contains(5));
    EXPECT_EQ(BuildingInvenCountByUnitIndex(4), 1);
    EXPECT_EQ(BuildingInvenCountByUnitIndex(5), 0);

    Add_buildingInMapCount(4);
    Add_buildingInMapCount(4);
    Sub_buildingInMapCount(4);
    // Building 5 was never counted, so no entry may appear for it, least of all one with -1.
    Sub_buildingInMapCount(5);
    EXPECT_EQ(game->buildingInMapCount, (std::map<int, int>{{4, 1}}));
}

} // namespace
