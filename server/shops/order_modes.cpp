// The boards of the elephants and the whale. What is brought row by row is paid row by row; full boards bring more.
#include <algorithm>

#include "server/chance.h"
#include "server/coupons.h"
#include "server/game_tables.h"
#include "server/neighbours.h"
#include "server/prices.h"
#include "server/quests/deeds.h"
#include "server/rewards.h"
#include "server/shops/orders.h"
#include "server/shops/piggy_bank.h"
#include "server/social/friends.h"

namespace quillhaven
{

namespace
{

constexpr auto voyage = 1h;
constexpr int voyageSeconds = int(std::chrono::seconds(voyage).count());

// --- What the game is told

constexpr int open = 0, askedFor = 1, brought = 2; // help

Json rowOf(const Request& request, const OrderedGoods& goods)
{
    Json person{0, 0, "", 0, "0"}; // as personRow tells them
    Account* helper = goods.helper ? request.accounts.byGuid(goods.helper) : nullptr;
    if (helper)
        person = personRow(request, *helper);
    const bool isToThank = helper && !helper->isWithdrawn && !goods.isThanked;
    const int help = goods.helper ? brought : goods.isHelpWanted ? askedFor : open;
    return {goods.material, goods.amount, goods.gold, goods.exp, int(goods.isDelivered), help, person[0], person[4],
            goods.helpTime, goods.food,   person[2],  person[1], int(isToThank)};
}

Json rowsOf(const Request& request, const std::vector<OrderedGoods>& goods)
{
    Json rows = Json::array();
    for (const OrderedGoods& each : goods)
        rows.push_back(rowOf(request, each));
    return rows;
}

Json dragonRow(int place, const DragonOrder& order)
{
    constexpr int number = 0; // the game names it by its place
    return {dragonBoard, place,      number,     linesOf(order), order.gold,
            order.exp,   order.next, order.look, order.food,     int(order.hasVideo)};
}

Json elephantVideo(const Orders& orders)
{
    return orders.videoBoard ? Json{orders.videoBoard, orders.videoRow, cashForVideo} : Json::array();
}

Json whaleVideo(const Orders& orders)
{
    constexpr int minutes = 20;
    return {videosFrom, minutes, orders.nextWhaleVideo.empty() ? toText(utcNow()) : orders.nextWhaleVideo};
}

// --- Friends of whom help is asked. Neighbours come when they have had some time.

int64_t neighbourFor(const Request& request, Instant asked)
{
    std::vector<int64_t> known;
    for (const int64_t person : friendsOf(request.player))
        if (findNeighbour(person, request.tables))
            known.push_back(person);
    return known.empty() ? 0 : known[chanceOf(request.player.guid, asked) % known.size()];
}

void letFriendsHelp(const Request& request, std::vector<OrderedGoods>& goods)
{
    constexpr auto notBefore = 10min;
    for (OrderedGoods& each : goods)
    {
        if (!each.isHelpWanted || each.isDelivered || readInstant(each.helpTime) + notBefore > utcNow())
            continue;
        each.helper = neighbourFor(request, readInstant(each.helpTime));
        each.isDelivered = each.helper != 0;
    }
}

// The player has read who came to the whale, or to any of the elephants.
Reply thankHelpers(const Request& request)
{
    auto& orders = request.player.part<Orders>();
    const auto thank = [](BoardOrder& order) {
        for (OrderedGoods& each : order.goods)
            each.isThanked = each.helper != 0;
    };
    if (Number(request.data[1]) == whaleBoard)
        thank(orders.whale);
    else
        for (auto& [board, order] : orders.elephants)
            thank(order);
    return {};
}

// --- All boards

bool isBuilt(const TownUnit& unit)
{
    return unit.built.empty() || isOrderTimeOver(unit.built);
}

void dealMissing(const Request& request)
{
    auto& orders = request.player.part<Orders>();
    for (const auto& [guid, unit] : townOf(request.player, request.tables).units)
        if (IsElephantBoard(unit.kind) && isBuilt(unit) && !orders.elephants.contains(unit.kind))
            dealElephantOrder(request.player, request.tables, unit.kind);
        else if (unit.kind == whaleBoard && isBuilt(unit) && orders.whale.number == 0)
            dealWhaleOrder(request.player, request.tables);
}

Reply tellOrders(const Request& request)
{
    Account& host = request.host();
    auto& orders = host.part<Orders>();
    const bool isOwn = &host == &request.player;
    isOwn ? dealMissing(request) : letNeighbourAsk(request, host);

    Json states{{dragonBoard, orders.delivered, "", ""}}, rows = Json::array();
    for (const auto& [place, order] : orders.dragon)
        rows.push_back(dragonRow(place, order));
    const auto add = [&](int board, BoardOrder& order, const std::string& arrival) {
        if (isOwn)
            letFriendsHelp(request, order.goods);
        states.push_back({board, orders.fullBoards, arrival, order.stamp});
        rows.push_back({board, 0, order.number, rowsOf(request, order.goods)});
    };
    for (auto& [board, order] : orders.elephants)
        add(board, order, "");
    if (orders.whale.number > 0)
        add(whaleBoard, orders.whale, isOrderTimeOver(orders.whaleReturn) ? "" : orders.whaleReturn);
    return {.data = {std::move(states), std::move(rows), orders.whaleRewards, cashForVideo, voyageSeconds,
                     dragonVideosLeft(host), elephantVideo(orders), whaleVideo(orders)}};
}

// --- A row is delivered

BoardOrder* orderOf(Account& host, int board)
{
    auto& orders = host.part<Orders>();
    if (board == whaleBoard && orders.whale.number > 0)
        return &orders.whale;
    const auto order = orders.elephants.find(board);
    return order != orders.elephants.end() ? &order->second : nullptr;
}

OrderedGoods* rowAt(BoardOrder* order, const Answer& place)
{
    const auto row = size_t(place.AsInt());
    return order && row < order->goods.size() ? &order->goods[row] : nullptr;
}

struct Payment
{
    int64_t cash = 0;
    int coupon = 0;
};

// From the storehouse, with a coupon, or with gems for what is missing there.
std::optional<Payment> bring(const Request& request, const OrderedGoods& goods, int board)
{
    Account& player = request.player;
    const bool mayBuy = request.data[6][0].AsInt() == 1;
    const int coupon = Number(request.data[6][1]);
    if (mayBuy && coupon > 0)
        return player.part<Coupons>().takeForGoods(coupon, board) ? std::optional<Payment>({0, coupon}) : std::nullopt;
    int64_t& held = player.materials[goods.material];
    const int64_t missing = std::max<int64_t>(goods.amount - held, 0);
    const int64_t price = missing * materialPrices(request.tables, "cash")[goods.material];
    if (missing > 0 && (!mayBuy || price <= 0 || !pay(player, e_RewardType::Cash, price)))
        return {};
    held -= goods.amount - missing;
    return Payment{price, 0};
}

void countDelivery(const Request& request, int board)
{
    using enum eMissionKind;
    countDeed(request.player, request.tables,
              {board == whaleBoard ? WHALE_ITEM_CARRY_COUNT : ELEPHANT_ITEM_CARRY_COUNT});
}

Reply payForElephantVideo(const Request& request, OrderedGoods& goods)
{
    auto& orders = request.player.part<Orders>();
    credit(request.player, e_RewardType::Cash, 0, cashForVideo);
    goods.isDelivered = true;
    orders.videoBoard = 0;
    orders.elephantVideoDay = nextMidnight();
    countDelivery(request, firstElephantBoard);
    return {.data = {0, 0, {0, 0}, 0, 0, Json::array()}};
}

Reply deliverRow(const Request& request)
{
    constexpr int thanks = 5; // social points, for help
    const int board = Number(request.data[1]);
    const int64_t friendId = request.data[3].AsInt();
    const bool isHelp = friendId > 0 && friendId != request.player.guid;
    Account* host = isHelp ? request.accounts.byGuid(friendId) : &request.player;
    BoardOrder* order = host ? orderOf(*host, board) : nullptr;
    OrderedGoods* goods = rowAt(order, request.data[2]);
    if (isHelp && !order)
        return ended; // whoever asked for it has left for good
    if (order && order->stamp != request.data[4].AsText())
        return ended; // other goods are asked for by now
    if (!goods || (isHelp && !goods->isHelpWanted))
        return refused();
    if (!isHelp)
        letFriendsHelp(request, order->goods);
    if (goods->isDelivered && goods->helper)
    {
        const Json helper = personRow(request, *request.accounts.byGuid(goods->helper));
        return {.data = {1, 0, {helper[0], helper[2], helper[4]}}};
    }
    const auto& orders = host->part<Orders>();
    const bool isAway = board == whaleBoard && !isOrderTimeOver(orders.whaleReturn);
    if (goods->isDelivered || isAway)
        return ended; // somebody was quicker
    if (!isHelp && board == orders.videoBoard && Number(request.data[2]) == orders.videoRow)
        return payForElephantVideo(request, *goods);

    const auto payment = bring(request, *goods, board);
    if (!payment)
        return refused();
    const int64_t happy = happyExtra(request.data[5], goods->exp);
    const int points = isHelp ? thanks : 0;
    credit(request.player, e_RewardType::Gold, 0, goods->gold);
    credit(request.player, e_RewardType::Exp, 0, goods->exp + happy);
    credit(request.player, e_RewardType::SocialPoint, 0, points);
    if (goods->food > 0)
        credit(request.player, e_RewardType::Mater, goods->food, 1);
    goods->isDelivered = true;
    if (board == whaleBoard)
        countDeed(request.player, request.tables, {eMissionKind::WHALE_REWARD_GOLD, 0, goods->gold});
    if (isHelp)
    {
        goods->helper = request.player.guid;
        goods->helpTime = toText(utcNow());
    }
    else
        countDelivery(request, board);
    return {.data = {0, points, {goods->gold, goods->exp}, 0, happy, {0, 0, payment->cash, payment->coupon}}};
}

Reply askForHelp(const Request& request)
{
    BoardOrder* order = orderOf(request.player, Number(request.data[1]));
    OrderedGoods* goods = rowAt(order, request.data[3]);
    if (!goods)
        return refused();
    if (order->number != request.data[2].AsInt() || goods->isDelivered)
        return ended;
    goods->isHelpWanted = true;
    goods->helpTime = toText(utcNow());
    return {};
}

// --- Elephants

bool isFull(const BoardOrder& order)
{
    return !order.goods.empty() && std::ranges::all_of(order.goods, &OrderedGoods::isDelivered);
}

Reply renewElephantBoard(const Request& request)
{
    const int board = Number(request.data[1]);
    auto& orders = request.player.part<Orders>();
    if (!orders.elephants.contains(board) || request.data[0].AsInt() != request.player.guid)
        return refused();
    BoardOrder& order = orders.elephants[board];
    if (isFull(order)) // else it has been renewed, and the answer was lost
    {
        orders.fullBoards = std::min(orders.fullBoards + 1, boardsForChest);
        feedPiggyBank(request.player, PiggyBank::forElephant);
        dealElephantOrder(request.player, request.tables, board);
    }
    return {.data = {{{board, 0, 0, order.stamp}},
                     {{board, 0, order.number, rowsOf(request, order.goods)}},
                     0,
                     0,
                     0,
                     0,
                     elephantVideo(orders)}};
}

Reply tellChests(const Request& request)
{
    const auto& chests = request.player.part<Orders>().chests;
    const auto found = chests.find(Number(request.data[1]));
    return {.data = found != chests.end() ? found->second : Json::array()};
}

// The others open, too, but only to be looked at.
Reply openChest(const Request& request)
{
    auto& orders = request.player.part<Orders>();
    const int board = Number(request.data[1]);
    const auto chests = orders.chests.find(board);
    if (orders.fullBoards < boardsForChest || chests == orders.chests.end() ||
        !takeCheckValue(request.player, request.data[3].AsText()))
        return refused();
    for (const Json& chest : chests->second)
        if (chest.at(0) == request.data[2].AsInt())
        {
            credit(request.player, chest.at(1));
            orders.fullBoards = 0;
            dealChests(request.player, board);
            return {};
        }
    return refused();
}

// --- The whale

constexpr int wholeBoard = 3; // lines

int fullLines(const std::vector<OrderedGoods>& goods)
{
    constexpr size_t lines = wholeBoard;
    const size_t length = goods.size() / lines;
    int full = 0;
    for (size_t line = 0; length > 0 && line < lines; ++line)
        full += std::all_of(goods.begin() + long(line * length), goods.begin() + long((line + 1) * length),
                            [](const OrderedGoods& each) { return each.isDelivered; });
    return full;
}

Json rewardsOf(const Orders& orders, int lines)
{
    Json rewards = Json::array();
    for (int line = 0; line < lines; ++line)
        for (const Json& reward : orders.whaleRewards.at(size_t(line)))
            rewards.push_back(reward);
    return rewards;
}

// Its next order is known as soon as it leaves. It pays for the lines that the player has seen full, as friends may
// have filled another one since.
Reply sendWhaleOff(const Request& request)
{
    auto& orders = request.player.part<Orders>();
    const int lines = std::min(fullLines(orders.whale.goods), Number(request.data[3]));
    if (orders.whale.number != request.data[2].AsInt())
        return ended; // it wants something else by now
    if (lines <= 0 || !isOrderTimeOver(orders.whaleReturn))
        return refused();
    for (const Json& reward : rewardsOf(orders, lines))
        credit(request.player, reward);
    if (lines == wholeBoard)
        feedPiggyBank(request.player, PiggyBank::forWhale);
    const Instant arrival = utcNow() + voyage;
    orders.whaleReturn = toText(arrival);
    dealWhaleOrder(request.player, request.tables);
    return {.data = {0, {toText(arrival, wholeTimeForm), 0}, orders.whale.stamp}};
}

Reply callWhaleBack(const Request& request)
{
    auto& orders = request.player.part<Orders>();
    const bool isAway = !isOrderTimeOver(orders.whaleReturn);
    const int64_t price = isAway ? cashForTime(readInstant(orders.whaleReturn) - utcNow(), request.tables) : 0;
    if (!pay(request.player, e_RewardType::Cash, price))
        return refused();
    if (isAway)
        orders.whale.stamp = toText(utcNow() + std::chrono::hours(24));
    orders.whaleReturn.clear();
    return {.data = {0, {toText(utcNow(), wholeTimeForm), 1}, orders.whale.stamp}, .members = {{"cost", price}}};
}

Reply moveWhale(const Request& request)
{
    return request.data[4].AsInt() == 1 ? callWhaleBack(request) : sendWhaleOff(request);
}

Reply tellWhaleOrder(const Request& request)
{
    auto& orders = request.player.part<Orders>();
    if (orders.whale.number == 0 || isDue(orders.whale.stamp))
        dealWhaleOrder(request.player, request.tables);
    const std::string arrival = isOrderTimeOver(orders.whaleReturn) ? "" : orders.whaleReturn;
    return {.data = {orders.whale.number, rowsOf(request, orders.whale.goods), arrival, orders.whale.stamp,
                     orders.whaleRewards, voyageSeconds, whaleVideo(orders)}};
}

Reply hurryWhale(const Request& request)
{
    constexpr std::chrono::minutes faster = 20min, pause = 3h;
    auto& orders = request.player.part<Orders>();
    if (orders.whaleReturn.empty() || hasEnded(orders.whaleReturn))
        return ended;
    if (!isDue(orders.nextWhaleVideo))
        return refused();
    orders.whaleReturn = toText(std::max(readInstant(orders.whaleReturn) - faster, utcNow()));
    orders.nextWhaleVideo = toText(utcNow() + pause);
    return {.data = {orders.whaleReturn, whaleVideo(orders)}};
}

} // namespace

const Modes orderModes{
    {"npcorders", tellOrders},
    {"npcshoprewardone", deliverRow},
    {"npcshophelp", askForHelp},
    {"orderhelperpopclear", thankHelpers},
    {"npcshoprefresh", renewElephantBoard},
    {"npcshoprewardlist", tellChests},
    {"npcshoprewardelephant", openChest},
    {"npcshopreward", moveWhale},
    {"npcorderall", tellWhaleOrder},
    {"whaleadreward", hurryWhale},
};

} // namespace quillhaven
