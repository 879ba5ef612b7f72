// What the game makes of the server's order lists.
#include "core/game_time_manager.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "net/server_modes.h"
#include "shops/orders/order_boards.h"
#include "tests/engine/ui/touch_screen.h"
#include "town/units/field_unit_manager.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

class OrderListsTest : public TouchScreen
{
protected:
    OrderListsTest()
    {
        GameTimeManager::Instance()->g_ServerTime = *toInstant({2026, 12, 23, 12, 0, 0});
        GameDataManager::Instance()->goblin_init_slot = 3;
        boards.elephantShopNum = {301, 302, 303};
        boards.whaleShopNum = 77;
        boards.dragonShopNum = 47;
    }

    static void answer(const std::string& mode, const std::string& data)
    {
        ServerModes::find<&ServerMode::name>(mode)->answered(
            parseAnswer(R"({"pong": [1, 301], "data": )" + data + "}", "test"));
    }

    static constexpr const char* all = R"([
        [[47, 9, "", ""], [301, 4, "", "stamp"], [302, 12, "", "other"], [303, 7, "", "third"],
         [77, 0, "261223123000", "261224120000"]],
        [[47, 1, 0, [[1, 2], [3, 4]], 50, 6, "", 2, 0, 0],
         [47, 2, 0, [], 0, 0, "261223121000", 1, 0, 1],
         [47, 4, 0, [[1, 2]], 50, 6, "", 2, 0, 0],
         [302, 0, 8, [[1, 2, 30, 4, 1, 2, 1005, "0", "", 3, "Ann", 7, 1]]],
         [77, 0, 9, [[1, 2, 30, 4, 0, 1, 0, "0", "", 0, "", 0, 0]]]],
        [[[1, 0, 60]], [[3, 0, 7], [5, 3, 1]]], 2, 3600, 1, [302, 0, 5], [6, 20, "261223110000"]])";

    OrderBoards& boards = My<OrderBoards>();
    Ref<FieldUnitManager> town = FieldUnitManager::Instance();
};

TEST_F(OrderListsTest, ReplaceAllThatWasKnown)
{
    town->elephantshop_DB[303] = {};
    answer("npcorders", all);
    EXPECT_EQ(boards.elephantShopOrderSaveCount, 10) << "the highest count, but no more than the gauge holds";
    EXPECT_EQ(boards.elephantShopRefreshTime[1], "other");
    EXPECT_EQ(town->goblin_order_save_index, 8);

    const auto& dragon = town->_fieldSellproductList_DB;
    EXPECT_EQ(dragon.at(1).order_material_info.size(), 2u);
    EXPECT_FALSE(dragon.at(1).noticeCompletTime.isSet());
    EXPECT_EQ(dragon.at(2).noticeCompletTime, GameTimeManager::Instance()->g_ServerTime + 10min);
    EXPECT_FALSE(dragon.contains(4)) << "three places are open";
    EXPECT_EQ(boards.dragonShopAdCount, 1);

    ASSERT_EQ(town->elephantshop_DB.size(), 1u);
    const s_ElephantShop_Data& elephant = town->elephantshop_DB.at(302);
    EXPECT_EQ(elephant.elephantKind, 1);
    EXPECT_EQ(elephant.mtrlInfoList.at(0).product_reward_animal_food, 3);
    EXPECT_EQ(town->elephantShopAd.cashReward, 5);
    ASSERT_EQ(boards.elephantHelpFriendInfoList.size(), 1u);
    EXPECT_EQ(boards.elephantHelpFriendInfoList[0].helpFriendNickName, "Ann");
    EXPECT_EQ(boards.socialShopHelpState, (std::array{true, false, true, false}));

    EXPECT_FALSE(boards.whaleActive);
    EXPECT_EQ(town->_whaleShopProduct_DB.reward_material_info.at(1).whale_reward_info.at(1).reward_value, 3);
    EXPECT_EQ(town->_whaleShopProduct_DB.whaleDeliveryAdValue, 20);

    answer("npcorders", "[[], [], [], 0, 0, 0, [], []]");
    EXPECT_EQ(town->_whaleShopProduct_DB.index, 0);
    EXPECT_TRUE(town->elephantshop_DB.empty());
}

TEST_F(OrderListsTest, OfAFriendHaveNoDragonAndNobodyToThank)
{
    StateManager::Instance()->curRunFieldState = RUN_FRIEND_FIELD;
    answer("npcorders", all);
    EXPECT_TRUE(town->_fieldSellproductList_DB.empty());
    EXPECT_TRUE(boards.elephantHelpFriendInfoList.empty());
    EXPECT_EQ(town->elephantshop_DB.size(), 1u);
    EXPECT_EQ(town->_whaleShopProduct_DB.index, 9);
}

TEST_F(OrderListsTest, OfOneBoardLeaveTheOthersAlone)
{
    town->elephantshop_DB = {{301, {0, {{.product_index = 5}}}}, {302, {1, {{.product_index = 6}}}}};
    town->elephantShopAd = {301, 2, 5};
    answer("npcshoprefresh",
           R"([[[301, 0, 0, "new"]], [[301, 0, 12, [[1, 2, 3, 4]]], [47, 0, 0, []]], 0, 0, 0, 0, []])");
    EXPECT_EQ(town->elephantshop_DB.at(301).mtrlInfoList.at(0).product_index, 1);
    EXPECT_EQ(town->elephantshop_DB.at(302).mtrlInfoList.at(0).product_index, 6);
    EXPECT_EQ(boards.elephantShopRefreshTime[0], "new");
    EXPECT_EQ(boards.elephantShopOrderSaveCount, 1) << "a full board";
    EXPECT_EQ(town->elephantShopAd.shopNum, 0);

    answer("npcshoprewardlist", "[[4, [1, 0, 50]], [7, [5, 1, 2]]]");
    EXPECT_EQ(town->elephantshop_DB.at(301).rewardMtrlList.at(1).rewardKey, 7);
}

TEST_F(OrderListsTest, OfTheDragonTellWhetherAnOrderIsThere)
{
    town->_fieldSellproductList_DB[2] = {.index = 5, .npc_ani_key = 3, .reOrderAdValue = 1};
    answer("npcaddorder", R"([0, [[1, 2]], 50, 6, 2, 3, 2, 1, 0])");
    const FieldSellproductData_DB& order = town->_fieldSellproductList_DB.at(2);
    EXPECT_EQ(order.order_material_info.at(0).product_qty, 2);
    EXPECT_EQ(std::pair(order.index, order.npc_ani_key), std::pair(5, 3));
    EXPECT_EQ(order.orderAnimalFood, 3);
}

} // namespace
