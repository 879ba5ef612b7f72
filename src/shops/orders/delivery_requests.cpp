#include "shops/orders/delivery_requests.h"

#include "core/analytics.h"
#include "core/game_time_manager.h"
#include "core/state_manager.h"
#include "engine/json.h"
#include "engine/text.h"
#include "guild/goods/goods_requests.h"
#include "heroes/hero_requests.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "net/told_cost.h"
#include "production/storehouse/inventory.h"
#include "shops/orders/delivery_row.h"
#include "shops/orders/order_boards.h"
#include "shops/orders/order_requests.h"
#include "social/friends/social_manager.h"
#include "social/market/told_time.h"
#include "social/trade_house/block_trade.h"
#include "town/units/field_unit_manager.h"
#include "ui/localization_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr std::string_view wholeTimeForm = "yyyyMMddHHmmss";

bool IsWhale(int shopNum)
{
    return shopNum == My<OrderBoards>().whaleShopNum;
}

void ReportHelp(std::string_view event, const DeliveryRow& row)
{
    auto values = UserValues();
    values["Help_Request_Type"] = IsWhale(row.ShopNum()) ? "고래 상점" : "코끼리 상점";
    values["Material_Index"] = row.materialInfo.product_index;
    values["Material_Amount"] = row.materialInfo.product_qty;
    SendAllAnalyticsCustomEvent(event, values);
}

void AskWhatIsWantedNow()
{
    DBSend_GetNpcOrders(0);
}

s_Order_material_info ReadDelivered(const Answer& data)
{
    return {.product_reward_gold = Number(data[2][0]),
            .product_reward_xp = Number(data[2][1]),
            .product_reward_social_point = Number(data[1]),
            .product_happy_reward_xp = Number(data[4]),
            .review_conv_num = Number(data[3])};
}

s_Order_material_info ReadHelper(const Answer& helper)
{
    return {.product_friend_userid = helper[0].AsInt(),
            .product_friend_nickname = helper[1].AsText(),
            .product_friend_photo = helper[2].AsText()};
}

constexpr int delivered = 0; // else a friend was first

s_Order_material_info DeliveryIn(const Answer& answer)
{
    const Answer& data = answer["data"];
    const int result = Number(data[0]);
    s_Order_material_info info = result == delivered ? ReadDelivered(data) : ReadHelper(data[2]);
    info.product_reward_result_value = result;
    info.product_coupon_use = Number(answer["pong"][2]);
    return info;
}

void DBCallBack_GetNpcShopRewardOne(const Answer& answer)
{
    const Answer &data = answer["data"], &paid = data[5];
    if (data[0].AsInt() != delivered)
    {
        const s_Order_material_info helper = DeliveryIn(answer);
        if (!helper.product_friend_photo.empty() && helper.product_friend_photo != "0")
            SocialManager::Instance()->LoadProfileThumbnail(helper.product_friend_userid, helper.product_friend_photo);
        return;
    }
    if (const int64_t cash = paid[2].AsInt(); cash > 0)
        UserDataManager::Instance()->SpendCash(cash);
    if (const int64_t coupon = paid[3].AsInt(); coupon > 0)
        UserDataManager::Instance()->AddCoupon(eCouponItem(coupon), -1, false);
}

void ReadNextWishes(const Answer& time)
{
    OrderBoards& boards = My<OrderBoards>();
    if (!time.AsText().empty())
        ReadTime(time, boards.whaleRefreshTimeDate, boards.whaleRefreshTimeSpan);
}

void WhaleHasLeft(const Answer& answer)
{
    const Answer &data = answer["data"], &arrival = data[1][0];
    if (!arrival.AsText().empty())
        ReadWhaleReturn(arrival, wholeTimeForm);
    ReadNextWishes(data[2]);
}

// At once, whatever the game's clock says. What it wants changes as much earlier.
void WhaleIsBack(const Answer& answer, int price)
{
    OrderBoards& boards = My<OrderBoards>();
    const Duration early = boards.whaleDeliveryWaitTimeDate - GameTimeManager::Instance()->g_ServerTime;
    if (boards.whaleRefreshTimeDate.isSet() && early > Duration())
        boards.whaleRefreshTimeDate -= early;
    ReadWhaleReturn({});
    ReadNextWishes(answer["data"][2]);
    UserDataManager::Instance()->SpendCash(CashTaken(price, answer));
}

PendingAnswer MoveWhale(int order, int fullLines, int completion)
{
    auto values = UserValues();
    values["Whale_Oredr_index"] = order;
    values["Whale_Order_Step"] = fullLines;
    SendAllAnalyticsCustomEvent("WHALE_ORDER_COMPLETE", values, false);
    return Send("npcshopreward", {My<OrderBoards>().whaleShopNum, order, fullLines, completion});
}

void DBCallBack_WhaleAdReward(const Answer& answer)
{
    const Answer& data = answer["data"];
    if (!data[0].AsText().empty())
        ReadWhaleReturn(data[0]);
    ReadWhaleVideo(data[1]);
    SetOutWhale();
}

// The reward flies from the chest later, see ElephantRewardPop. The next ones are filled by now.
void DBCallBack_GetNpcShopRewardElephant(const Answer& answer)
{
    const int board = Number(answer["pong"][1]), key = Number(answer["pong"][2]);
    const auto& chests = FieldUnitManager::Instance()->elephantshop_DB[board].rewardMtrlList;
    const auto chest = std::ranges::find(chests, key, &s_RewardItemData::rewardKey);
    if (chest != chests.end() && IsHero(chest->reward_kind))
        DBSend_GetMyHero(true);
    else if (chest != chests.end())
        AddInvenItem(*chest);
    My<OrderBoards>().elephantShopOrderSaveCount = 0;
    DBSend_GetNpcShopRewardList(board);
}

} // namespace

const ServerModes deliveryModes{
    {"npcshoprewardone", Script::Order, DBCallBack_GetNpcShopRewardOne, {.target = {1}}},
    {"npcshophelp", Script::Order, nullptr, {.target = {1}}},
    {"npcshopreward", Script::Order, nullptr, {.target = {1, "WhaleNewOrderSet"}}},
    {"whaleadreward", Script::Order, DBCallBack_WhaleAdReward},
    {"npcshoprewardelephant", Script::Order, DBCallBack_GetNpcShopRewardElephant},
};

std::string StampOf(int shopNum)
{
    const OrderBoards& boards = My<OrderBoards>();
    if (IsWhale(shopNum))
        return toText(boards.whaleRefreshTimeDate);
    const auto elephant = std::ranges::find(boards.elephantShopNum, shopNum);
    const bool isKnown = elephant != boards.elephantShopNum.end();
    return isKnown ? boards.elephantShopRefreshTime[size_t(elephant - boards.elephantShopNum.begin())] : "";
}

void DBSend_GetNpcShopRewardOne(DeliveryRow& row, const s_DeliveryWay& way)
{
    const int shopNum = row.ShopNum();
    if (!IsWhale(shopNum))
        SendAllAnalyticsCustomEvent("ELEPHANT_ORDER_COMPLETE", UserValues(), false);
    if (IsFriendTown())
        ReportHelp("FRIEND_HELP_RESPOND", row);
    const PostValue host = IsFriendTown() ? PostValue(StateManager::Instance()->visitfriendData.friendUserId) : "";
    const auto coupon = way.mtrlBuy == 1 ? way.couponIndex : eCouponItem::NONE;
    const Pending delivery{Send("npcshoprewardone",
                                {shopNum, row.RowIndex(), host, row.Stamp(), row.materialInfo.product_happy_reward_xp,
                                 PostValue{way.mtrlBuy, coupon, way.fGuid}},
                                {.ping = {way.couponUse}}),
                           DeliveryIn};
    delivery.IfEnded(AskWhatIsWantedNow).Then(callOf(row, &DeliveryRow::ShopItemRewardOk));
}

void DBSend_GetNpcShopHelp(DeliveryRow& row, int orderNum)
{
    ReportHelp("FRIEND_HELP_REQUEST", row);
    Send("npcshophelp", {row.ShopNum(), orderNum, row.RowIndex()})
        .IfEnded(AskWhatIsWantedNow)
        .Then(callOf(row, &DeliveryRow::ShopItemFriendHelpOk));
}

Pending<bool> DBSend_GetNpcShopReward(int shopOrderNum, int rewardLineNum)
{
    const auto isPaid = [](const Answer& answer) { return answer["data"][1][1].AsInt() == 0; };
    return {MoveWhale(shopOrderNum, rewardLineNum, 0).Then(WhaleHasLeft), isPaid};
}

PendingAnswer DBSend_CallWhaleBack(int shopOrderNum, int price)
{
    return MoveWhale(shopOrderNum, 0, 1).Then([price](const Answer& answer) { WhaleIsBack(answer, price); });
}

void DBSend_WhaleAdReward(int shopNum)
{
    Send("whaleadreward", {shopNum, FieldUnitManager::Instance()->_whaleShopProduct_DB.whaleDeliveryAdTimeStr});
}

PendingAnswer DBSend_GetNpcShopRewardElephant(int shopNum, int rewardKey)
{
    return Send("npcshoprewardelephant", {shopNum, rewardKey, UserDataManager::Instance()->GetData()},
                {.ping = {shopNum, rewardKey}});
}

void WithdrawHelp(HelpKind kind, int64_t user, const s_Order_material_info& order, int line)
{
    EndCallForHelp(user, eChatType(kind), order.product_index, order.product_qty, line);
}

} // namespace quillhaven
