#include "shops/orders/dragon_order_requests.h"

#include "core/analytics.h"
#include "core/lessons.h"
#include "data/game_data_manager.h"
#include "engine/json.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "net/told_cost.h"
#include "shops/orders/board_rules.h"
#include "shops/orders/delivery_marks.h"
#include "shops/orders/order_boards.h"
#include "shops/orders/order_requests.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/tutorial_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

FieldSellproductData_DB& OrderAt(int slot)
{
    return FieldUnitManager::Instance()->_fieldSellproductList_DB[slot];
}

void ReadVideos(const Answer& cash, const Answer& count)
{
    OrderBoards& boards = My<OrderBoards>();
    boards.dragonShopAdValue = Number(cash);
    boards.dragonShopAdCount = Number(count);
}

// Who asks for it stays the same.
void ReadNextOrder(int slot, const Answer& goods, const Answer& gold, const Answer& exp, const Answer& food)
{
    FieldSellproductData_DB& order = OrderAt(slot);
    order = {.index = order.index, .npc_ani_key = order.npc_ani_key};
    for (const Answer& line : goods)
        order.order_material_info.push_back({.product_index = Number(line[0]), .product_qty = Number(line[1])});
    order.reward_gold = Number(gold);
    order.reward_xp = Number(exp);
    order.orderAnimalFood = Number(food);
}

bool IsOrderThere(const Answer& answer)
{
    return answer["retcd"].AsInt() != orderStillWaits && !answer["data"][1].empty();
}

void DBCallBack_GetNpcAddOrder(const Answer& answer)
{
    if (!IsOrderThere(answer))
        return;
    const Answer& data = answer["data"];
    ReadNextOrder(Number(data[4]), data[1], data[2], data[3], data[5]);
    GameDataManager::Instance()->Set_dragonshop_level_difficulty(); // of the one after it
    ReadVideos(data[6], data[7]);
    NoticeItemCheck();
}

int ExpOfHappiness(const Answer& answer)
{
    return Number(answer["data"][8]);
}

void DBCallBack_GetNpcRewardOrder(const Answer& answer)
{
    const Answer& data = answer["data"];
    ReadNextOrder(Number(answer["pong"][2]), data[2], data[3], data[4], data[5]);
    ReadVideos(data[6], data[7]);
    TutorialManager::Instance()->TutorialNextStep("MtrlShipButton"_lesson);
}

s_DragonReorderInfo ReorderIn(const Answer& answer)
{
    const Answer& next = answer["data"][0];
    return {next[0].AsText(), Number(next[3])};
}

void DBCallBack_GetNpcDelOrder(const Answer& answer)
{
    const Answer& next = answer["data"][0];
    NoticeItemCheck();
    ReadVideos(next[1], next[2]);
}

} // namespace

const ServerModes dragonOrderModes{
    {"npcaddorder",
     Script::Order,
     DBCallBack_GetNpcAddOrder,
     {.judgesItself = true, .accepted = {0, orderStillWaits}, .target = {1}}},
    {"npcrewardorder", Script::Order, DBCallBack_GetNpcRewardOrder, {.target = {1}}},
    {"npcdelorder", Script::Order, DBCallBack_GetNpcDelOrder, {.target = {1}}},
};

Pending<bool> DBSend_GetNpcAddOrder(int slot, BuyRefreshOrder way, int price)
{
    const auto pay = [price](const Answer& answer) {
        if (IsOrderThere(answer))
            UserDataManager::Instance()->SpendCash(CashTaken(price, answer));
    };
    return {Send("npcaddorder", {dragonBoard, slot, way, My<OrderBoards>().dragonshop_level, OrderAt(slot).npc_ani_key},
                 {.netLock = way != byItself, .isAwaited = way != byItself})
                .Then(pay),
            IsOrderThere};
}

Pending<int> DBSend_GetNpcRewardOrder(int slot)
{
    SendAllAnalyticsCustomEvent("DRAGON_ORDER_COMPLETE", UserValues(), false);
    const FieldSellproductData_DB& order = OrderAt(slot);
    return {Send("npcrewardorder", {dragonBoard, slot, order.npc_ani_key, order.happy_reward_xp}, {.ping = {slot}}),
            ExpOfHappiness};
}

Pending<s_DragonReorderInfo> DBSend_GetNpcDelOrder(int slot, int order)
{
    constexpr int lastSlot = 9, lastSlotOfServer = 100;
    auto values = UserValues();
    values["Dragon_Order_Index"] = order;
    SendAllAnalyticsCustomEvent("DRAGON_ORDER_CANCLE", values, false);
    return {Send("npcdelorder", {dragonBoard, slot == lastSlot ? lastSlotOfServer : slot, order}), ReorderIn};
}

} // namespace quillhaven
