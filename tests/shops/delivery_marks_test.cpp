#include "shops/orders/delivery_marks.h"

#include "core/game_time_manager.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "shops/orders/deliveries.h"
#include "shops/orders/order_boards.h"
#include "tests/engine/ui/touch_screen.h"
#include "town/units/field_unit_manager.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

class DeliveryMarksTest : public TouchScreen
{
protected:
    DeliveryMarksTest()
    {
        hud->noticeIconCheck = add(R"({"name": "Dragon"})");
        hud->noticeWhaleShopCheck = add(R"({"name": "Whale"})");
        hud->noticeElephantShopCheck = add(R"({"name": "Elephants"})");
        GameTimeManager::Instance()->g_ServerTime = now;
        GameDataManager::Instance()->materialAllInvenData = {{1, 10}, {2, 5}};
        My<OrderBoards>().whaleShopNum = 77;
    }

    std::string marks()
    {
        NoticeItemCheck();
        std::string shown;
        for (const auto& mark : {hud->noticeIconCheck, hud->noticeWhaleShopCheck, hud->noticeElephantShopCheck})
            if (mark->activeSelf())
                shown += mark->name + " ";
        return shown;
    }

    const Instant now = *toInstant({2026, 12, 23, 12, 0, 0});
    Ref<UIMain> hud = ScreenOf<UIMain>(UiManager::Instance()->GetUiMain());
    Ref<FieldUnitManager> town = FieldUnitManager::Instance();
    Ref<UserDataManager> user = UserDataManager::Instance();
};

TEST_F(DeliveryMarksTest, ElephantsAndWhaleTakeOneLineTheDragonAWholeOrder)
{
    EXPECT_EQ(marks(), "");
    const std::vector<s_Order_material_info> half{{1, 10}, {2, 6}}, whole{{1, 10}, {2, 5}},
        delivered{{.product_index = 1, .product_qty = 10, .product_reward_state = 1}};
    town->elephantshop_DB[302] = {1, half};
    town->_whaleShopProduct_DB.order_material_info = half;
    town->_fieldSellproductList_DB[0].order_material_info = half;
    EXPECT_EQ(marks(), "Whale Elephants ");
    town->elephantshop_DB[302] = {1, delivered};
    town->_whaleShopProduct_DB.order_material_info = delivered;
    town->_fieldSellproductList_DB[0].order_material_info = whole;
    EXPECT_EQ(marks(), "Dragon ");
    GameDataManager::Instance()->materialAllInvenData.clear();
    EXPECT_EQ(marks(), "");
}

TEST_F(DeliveryMarksTest, NobodyTakesAnythingOnTheWay)
{
    const std::vector<s_Order_material_info> order{{1, 1}};
    town->elephantshop_DB[302] = {1, order};
    town->_whaleShopProduct_DB.order_material_info = order;
    town->_fieldSellproductList_DB[0].order_material_info = order;
    My<Deliveries>().shippong_ElephantEndTime[1] = 18;
    My<OrderBoards>().whaleDeliveryWaitTimeDate = now + 1s;
    town->_fieldSellproductList_DB[0].noticeCompletTime = now + 1s;
    EXPECT_EQ(marks(), "");
    GameTimeManager::Instance()->g_ServerTime += 1s;
    My<Deliveries>().shippong_ElephantCheckTime[1] = 18;
    EXPECT_EQ(marks(), "Dragon Whale Elephants ");

    StateManager::Instance()->curRunFieldState = RUN_FRIEND_FIELD;
    GameDataManager::Instance()->materialAllInvenData.clear();
    EXPECT_EQ(marks(), "Dragon Whale Elephants ");
}

} // namespace
