#include "shops/orders/order_requests.h"

#include <algorithm>

#include "core/game_time_manager.h"
#include "core/local_push.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "core/town_news.h"
#include "data/game_data_manager.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "rewards/text_hud.h"
#include "shops/orders/delivery_marks.h"
#include "shops/orders/delivery_requests.h"
#include "shops/orders/dragon_order_requests.h"
#include "shops/orders/order_boards.h"
#include "social/friends/social_manager.h"
#include "social/market/told_time.h"
#include "social/town_shop/social_shop_manager.h"
#include "social/trade_house/block_trade.h"
#include "town/units/field_unit_manager.h"
#include "ui/localization_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int fullOrderGauge = 10;

Ref<FieldUnitManager> Town()
{
    return FieldUnitManager::Instance();
}

// Among the elephants' boards, from 0; -1: it is none of them.
int ElephantOf(int board)
{
    const auto& boards = My<OrderBoards>().elephantShopNum;
    const auto found = std::ranges::find(boards, board);
    return board > 0 && found != boards.end() ? int(found - boards.begin()) : -1;
}

s_Order_material_info ReadOrderLine(const Answer& line)
{
    return {.product_index = Number(line[0]),
            .product_qty = Number(line[1]),
            .product_reward_gold = Number(line[2]),
            .product_reward_xp = Number(line[3]),
            .product_reward_state = Number(line[4]),
            .product_reward_animal_food = Number(line[9]),
            .product_friend_help_state = Number(line[5]),
            .product_friend_userid = line[6].AsInt(),
            .product_friend_photo = line[7].AsText(),
            .product_friend_help_time = line[8].AsText()};
}

std::vector<s_Order_material_info> ReadOrderLines(const Answer& lines)
{
    std::vector<s_Order_material_info> all;
    std::ranges::transform(lines, std::back_inserter(all), ReadOrderLine);
    return all;
}

s_RewardItemData ReadReward(const Answer& reward)
{
    return {e_RewardType(reward[0].AsInt()), Number(reward[1]), Number(reward[2])};
}

std::vector<s_whaleRewardItemData> ReadWhaleRewards(const Answer& lines)
{
    std::vector<s_whaleRewardItemData> all;
    for (const Answer& line : lines)
        std::ranges::transform(line, std::back_inserter(all.emplace_back().whale_reward_info), ReadReward);
    return all;
}

void ReadElephantVideo(const Answer& offer)
{
    if (!offer.empty())
        Town()->elephantShopAd = {Number(offer[0]), Number(offer[1]), Number(offer[2])};
}

// --- All boards

// Friends who have helped and whom the player has yet to thank.
void RememberHelpers(int board, const Answer& lines, std::vector<s_helpFriendInfo>& helpers)
{
    constexpr size_t most = 3;
    for (const Answer& line : lines)
    {
        const bool isNew = line[6].AsInt() >= 1 && line[12].AsInt() == 1;
        if (isNew && IsOwnTown() && helpers.size() < most)
            helpers.push_back({line[7].AsText(), line[10].AsText(), Number(line[11]), line[6].AsInt(), board});
    }
}

bool IsHelpWanted(const std::vector<s_Order_material_info>& lines)
{
    return std::ranges::any_of(lines, [](const auto& line) { return line.product_friend_help_state >= 1; });
}

int OpenDragonPlaces()
{
    const auto game = GameDataManager::Instance();
    const int level = UserDataManager::Instance()->UserLevel();
    return game->goblin_init_slot +
           int(std::ranges::count_if(game->goblin_slot_level, [=](int needed) { return needed <= level; }));
}

void ReadDragonOrder(const Answer& row)
{
    const int place = Number(row[1]);
    if (IsFriendTown() || place > OpenDragonPlaces())
        return;
    FieldSellproductData_DB& order = Town()->_fieldSellproductList_DB[place];
    order = {.index = Number(row[2]),
             .npc_ani_key = Number(row[7]),
             .order_material_info = ReadOrderLines(row[3]),
             .reward_gold = Number(row[4]),
             .reward_xp = Number(row[5]),
             .orderAnimalFood = Number(row[8]),
             .reOrderAdValue = Number(row[9])};
    Duration left;
    ReadTime(row[6], order.noticeCompletTime, left);
    if (order.noticeCompletTime.isSet() && left <= Duration())
    {
        order.npc_ani_key = SocialShopManager::Instance()->DragonAniKeySet();
        DBSend_GetNpcAddOrder(place);
    }
}

void ReadWhaleOrder(const Answer& row, const Answer& data)
{
    OrderBoards& boards = My<OrderBoards>();
    FieldSellproductData_DB& order = Town()->_whaleShopProduct_DB;
    order = {.index = Number(row[2]),
             .order_material_info = ReadOrderLines(row[3]),
             .reward_material_info = ReadWhaleRewards(data[2]),
             .whaleDeliveryWaitTime = Number(data[4])};
    RememberHelpers(boards.whaleShopNum, row[3], boards.whaleHelpFriendInfoList);
    boards.socialShopHelpState[0] = IsHelpWanted(order.order_material_info);
    ReadWhaleVideo(data[7]);
}

void ReadElephantOrder(int elephant, const Answer& row)
{
    OrderBoards& boards = My<OrderBoards>();
    const int board = Number(row[0]);
    const auto [order, isNew] = Town()->elephantshop_DB.try_emplace(board);
    if (isNew)
        order->second = {elephant, ReadOrderLines(row[3]), Number(row[2])};
    RememberHelpers(board, row[3], boards.elephantHelpFriendInfoList);
    boards.socialShopHelpState[size_t(elephant) + 1] = IsHelpWanted(order->second.mtrlInfoList);
    for (const s_Order_material_info& line : order->second.mtrlInfoList)
        if (!line.product_friend_photo.empty() && line.product_friend_photo != "0")
            SocialManager::Instance()->LoadProfileThumbnail(line.product_friend_userid, line.product_friend_photo);
    if (IsOwnTown())
        DBSend_GetNpcShopRewardList(board);
}

void ForgetOrders()
{
    const auto town = Town();
    OrderBoards& boards = My<OrderBoards>();
    town->_fieldSellproductList_DB.clear();
    town->elephantshop_DB.clear();
    town->_whaleShopProduct_DB = {};
    town->elephantShopAd = {};
    boards.whaleRefreshTimeDate = {};
    boards.whaleRefreshTimeSpan = {};
    boards.elephantShopOrderSaveCount = 0;
    boards.elephantHelpFriendInfoList.clear();
    boards.whaleHelpFriendInfoList.clear();
    boards.socialShopHelpState = {};
}

const SessionEnds ordersEnd{{ForgetOrders}, {[] { Town()->goblin_order_save_index = 0; }}};

// [board, count, arrival, when the order changes or by which it is named]
void ReadBoardState(const Answer& row)
{
    OrderBoards& boards = My<OrderBoards>();
    const int board = Number(row[0]), elephant = ElephantOf(board);
    if (elephant >= 0)
    {
        boards.elephantShopOrderSaveCount =
            std::min(std::max(boards.elephantShopOrderSaveCount, Number(row[1])), fullOrderGauge);
        boards.elephantShopRefreshTime[size_t(elephant)] = row[3].AsText();
    }
    else if (board > 0 && board == boards.dragonShopNum)
        Town()->goblin_order_save_index = Number(row[1]) - 1;
    else if (board > 0 && board == boards.whaleShopNum)
    {
        ReadWhaleReturn(row[2]);
        boards.whaleActive = boards.whaleDeliveryWaitTimeSpan <= Duration();
        ReadTime(row[3], boards.whaleRefreshTimeDate, boards.whaleRefreshTimeSpan);
    }
}

void ReadOrder(const Answer& row, const Answer& data)
{
    const OrderBoards& boards = My<OrderBoards>();
    const int board = Number(row[0]), elephant = ElephantOf(board);
    if (elephant >= 0)
        ReadElephantOrder(elephant, row);
    else if (board > 0 && board == boards.dragonShopNum)
        ReadDragonOrder(row);
    else if (board > 0 && board == boards.whaleShopNum)
        ReadWhaleOrder(row, data);
}

// It was not built yet when all were asked for. Once is enough.
void AskForMissingElephants()
{
    for (const int board : My<OrderBoards>().elephantShopNum)
        if (board > 0 && !Town()->elephantshop_DB.contains(board))
            DBSend_GetNpcOrders(board);
}

void DBCallBack_GetNpcOrders(const Answer& answer)
{
    const Answer& data = answer["data"];
    OrderBoards& boards = My<OrderBoards>();
    ForgetOrders();
    for (const Answer& row : data[0])
        ReadBoardState(row);
    for (const Answer& row : data[1])
        ReadOrder(row, data);
    boards.dragonShopAdValue = Number(data[3]);
    boards.dragonShopAdCount = Number(data[5]);
    ReadElephantVideo(data[6]);
    SetOutWhale();
    boards.areKnown = true;
    Town()->FieldSellproductListAdd();
    NoticeItemCheck();
    const bool wasForAll = answer["pong"][1].AsInt() == 0;
    if (IsOwnTown() && wasForAll)
        AskForMissingElephants();
}

// --- One board

void DBCallBack_GetNpcOrderAll(const Answer& answer)
{
    const Answer& data = answer["data"];
    OrderBoards& boards = My<OrderBoards>();
    ReadWhaleReturn(data[2]);
    ReadTime(data[3], boards.whaleRefreshTimeDate, boards.whaleRefreshTimeSpan);
    Town()->_whaleShopProduct_DB = {.index = Number(data[0]),
                                    .order_material_info = ReadOrderLines(data[1]),
                                    .reward_material_info = ReadWhaleRewards(data[4]),
                                    .whaleDeliveryWaitTime = Number(data[5])};
    ReadWhaleVideo(data[6]);
    SetOutWhale();
    NoticeItemCheck();
}

void DBCallBack_GetNpcShopRefresh(const Answer& answer)
{
    const Answer& data = answer["data"];
    OrderBoards& boards = My<OrderBoards>();
    auto& orders = Town()->elephantshop_DB;
    Town()->elephantShopAd = {};
    for (const Answer& row : data[0])
        if (const int elephant = ElephantOf(Number(row[0])); elephant >= 0)
            boards.elephantShopRefreshTime[size_t(elephant)] = row[3].AsText();
    boards.elephantShopOrderSaveCount = std::min(boards.elephantShopOrderSaveCount + 1, fullOrderGauge);
    for (const Answer& row : data[1])
        if (const auto order = orders.find(Number(row[0])); order != orders.end())
        {
            order->second.mtrlInfoList = ReadOrderLines(row[3]);
            order->second.orderIndex = Number(row[2]);
        }
    if (data.empty())
        DBSend_GetNpcOrders(0); // which tells what they want now
    ReadElephantVideo(data[6]);
}

void DBCallBack_GetNpcShopRewardList(const Answer& answer)
{
    const auto order = Town()->elephantshop_DB.find(Number(answer["pong"][1]));
    if (order == Town()->elephantshop_DB.end())
        return;
    auto& chests = order->second.rewardMtrlList;
    chests.clear();
    for (const Answer& chest : answer["data"])
        chests.emplace_back(ReadReward(chest[1])).rewardKey = Number(chest[0]);
}

// Nobody need bring what the whale no longer wants.
void WithdrawWhaleHelp()
{
    constexpr int noLine = -1;
    for (const s_Order_material_info& line : Town()->_whaleShopProduct_DB.order_material_info)
        if (line.product_reward_state == 0 && line.product_friend_help_state == 1)
            WithdrawHelp(HelpKind::Whale, UserDataManager::Instance()->UserGuid(), line, noLine);
}

} // namespace

const ServerModes orderListModes{
    {"npcorders", Script::Order, DBCallBack_GetNpcOrders, {.beginsWith = HostId}},
    {"npcorderall", Script::Order, DBCallBack_GetNpcOrderAll},
    {"npcshoprefresh", Script::Order, DBCallBack_GetNpcShopRefresh, {.beginsWith = HostId}},
    {"npcshoprewardlist", Script::Order, DBCallBack_GetNpcShopRewardList},
};

const TownNews orderNews{{.mode = "npcorders", .ask = [] { return DBSend_GetNpcOrders(0); }, .onceBuilt = true}};

PendingAnswer DBSend_GetNpcOrders(int shop, bool netLock)
{
    PostDataMaker data;
    if (shop > 0 && IsOwnTown())
        data.Add(shop);
    return Send("npcorders", data, {.ping = {shop}, .netLock = netLock});
}

void DBSend_GetNpcOrderAll()
{
    WithdrawWhaleHelp();
    My<OrderBoards>().wishing = Send("npcorderall", {My<OrderBoards>().whaleShopNum}).Request();
}

PendingAnswer DBSend_GetNpcShopRefresh(int shop)
{
    return Send("npcshoprefresh", {shop});
}

void DBSend_GetNpcShopRewardList(int shop)
{
    Send("npcshoprewardlist", {shop}, {.ping = {shop}});
}

void SetOutWhale()
{
    const int wait = Town()->_whaleShopProduct_DB.whaleDeliveryWaitTime;
    const Duration left = My<OrderBoards>().whaleDeliveryWaitTimeSpan;
    if (left > Duration())
        StartWhaleShipping(float(wait), float(wait - left.totalSeconds()));
}

void ReadWhaleReturn(const Answer& arrival, std::string_view form)
{
    OrderBoards& boards = My<OrderBoards>();
    const std::string text = arrival.AsText();
    boards.whaleDeliveryWaitTimeDate = text.empty() ? Instant() : readInstant(text, form);
    boards.whaleDeliveryWaitTimeSpan =
        text.empty() ? Duration() : boards.whaleDeliveryWaitTimeDate - GameTimeManager::Instance()->g_ServerTime;
    if (boards.whaleDeliveryWaitTimeSpan > Duration())
        AddLocalPushDataForPushType(DELIVERY_WHALESHOP, boards.whaleDeliveryWaitTimeDate, "");
}

void ReadWhaleVideo(const Answer& offer)
{
    FieldSellproductData_DB& order = Town()->_whaleShopProduct_DB;
    order.whaleDeliveryAdLv = Number(offer[0]);
    order.whaleDeliveryAdValue = Number(offer[1]);
    order.whaleDeliveryAdTimeStr = offer[2].AsText();
    order.whaleDeliveryAdTimeDate =
        order.whaleDeliveryAdTimeStr.empty() ? Instant() : readInstant(order.whaleDeliveryAdTimeStr);
}

bool MayHelp(const FieldUnit& board, size_t place)
{
    constexpr int noHelpWanted = 871;
    if (IsOwnTown() || My<OrderBoards>().socialShopHelpState[place])
        return true;
    UiTextHud(board.cur_Prefab, Text(noHelpWanted));
    return false;
}

} // namespace quillhaven
