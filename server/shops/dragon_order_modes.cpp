// The dragon's orders: one in each open place of its board, and another as soon as one is delivered.
#include <algorithm>

#include "server/ad_gifts.h"
#include "server/days.h"
#include "server/game_tables.h"
#include "server/prices.h"
#include "server/quests/deeds.h"
#include "server/quests/levels.h"
#include "server/rewards.h"
#include "server/shops/orders.h"
#include "server/shops/piggy_bank.h"

namespace quillhaven
{

// Pairs of [material, amount], the form in which both a new order and the one after a delivery are
// told.
Json linesOf(const DragonOrder& order)
{
    Json lines = Json::array();
    for (const OrderedGoods& each : order.goods)
        lines.push_back({each.material, each.amount});
    return lines;
}

// Not a mere question: it may also set the day's count back to 0, so callers go through it before
// they rely on dragonVideos. With one video watched, one is left; below the level videosFrom there
// are none.
int dragonVideosLeft(Account& player)
{
    constexpr int aDay = 2;
    auto& orders = player.part<Orders>();
    if (beginsAnew(orders.dragonVideoDay, orders.dragonVideos >= aDay))
        orders.dragonVideos = 0;
    return player.level >= videosFrom ? std::max(aDay - orders.dragonVideos, 0) : 0;
}

namespace
{

constexpr auto rest = 10min; // after a cancelled order

// The game sends these as numbers, from 0 for Waited to 2 for ForVideo, so their order matters.
enum Way // to the next order
{
    Waited,
    ForCash,
    ForVideo,
};

bool isOpen(const Request& request, int place)
{
    const Json& tables = tableRows(request.tables, "gamedata.json", "goblin_slot_level");
    // numbersOf() reads a named column of a row, so the table is wrapped in an object to look like
    // one.
    const std::vector<int> levels = numbersOf({{"levels", tables}}, "levels");
    const int64_t level = standingOf(request.player, request.tables).level;
    const int first = tableRows(request.tables, "gamedata.json", "goblin_init_slot");
    // Places count from 1. With 3 open at first and further ones at levels 5, 10 and 15, a player
    // of level 12 has 3 + 2 = 5.
    return place >= 1 && place <= first + std::ranges::count_if(levels, [=](int needed) { return needed <= level; });
}

int64_t priceOfRest(const DragonOrder& order, const Folder& tables)
{
    // Priced by the time still to wait, but never above dearestOrder.
    return std::min<int64_t>(dearestOrder, cashForTime(readInstant(order.next) - utcNow(), tables));
}

Reply addOrder(const Request& request)
{
    const int place = Number(request.data[2]), way = Number(request.data[3]);
    // Comes before dragon[place] below, which would otherwise create entries for places that
    // aren't open.
    if (Number(request.data[1]) != dragonBoard || !isOpen(request, place))
        return refused();
    auto& orders = request.player.part<Orders>();
    DragonOrder& order = orders.dragon[place];
    int64_t price = 0;
    // Once the rest is over, the way no longer matters and the price stays 0.
    if (!isOrderTimeOver(order.next))
    {
        // hasVideo was set when the order was cancelled; without it a video can't shorten the
        // rest.
        if (way == Waited || (way == ForVideo && !order.hasVideo))
            return {.retcd = orderStillWaits};
        price = way == ForCash ? priceOfRest(order, request.tables) : 0;
        if (!pay(request.player, e_RewardType::Cash, price))
            return refused();
    }
    const int difficulty = std::max(Number(request.data[4]), 0);
    // Goods that are still there stay, so asking again tells the same order instead of dealing
    // another.
    if (order.goods.empty())
        dealDragonOrder(request.player, request.tables, place, difficulty);
    const size_t steps = tableRows(request.tables, "gamedata.json", "dragonshop_level_difficulty").size();
    // The difficulty for next time goes round: with 3 steps, 0 leads to 1 and 2 leads back to 0.
    orders.dragonDifficulty = int((size_t(difficulty) + 1) % steps);
    order.look = Number(request.data[5]);
    return {.data = {0, linesOf(order), order.gold, order.exp, place, order.food, cashForVideo,
                     dragonVideosLeft(request.player)},
            .members = {{"cost", price}}};
}

// Trades the goods for the order's gold, exp and perhaps food, then deals the next order into the
// same place at once, with no rest between.
Reply takeOrder(const Request& request)
{
    Account& player = request.player;
    auto& places = player.part<Orders>().dragon;
    const int place = Number(request.data[2]);
    const auto found = places.find(place);
    if (found == places.end() || found->second.goods.empty())
        return refused();
    DragonOrder& order = found->second;
    for (const OrderedGoods& each : order.goods)
        if (!take(player, each.material, each.amount))
            return refused();
    // Reads the exp of the delivered order, so it and the credits must come before the new order
    // is dealt.
    const int64_t happy = happyExtra(request.data[4], order.exp);
    credit(player, e_RewardType::Gold, 0, order.gold);
    credit(player, e_RewardType::Exp, 0, order.exp + happy);
    // Food is the number of a material, of which one piece is given; 0 means none.
    if (order.food > 0)
        credit(player, e_RewardType::Mater, order.food, 1);
    countDeed(player, request.tables, {eMissionKind::DRAGON_TRADE});
    feedPiggyBank(player, PiggyBank::forDragon);

    // Takes the count before this delivery, so the difficulties run 0, 1, 2 and begin again: the
    // seventh delivery finds 6 and deals 0.
    const int delivered = player.part<Orders>().delivered++;
    order.look = Number(request.data[3]);
    order.goods.clear();
    dealDragonOrder(player, request.tables, place, delivered % 3);
    // The order still refers to this place, so the lines, gold and exp told here are those of the
    // new one, while happy belongs to the old.
    return {.data = {0, 0, linesOf(order), order.gold, order.exp, order.food, cashForVideo, dragonVideosLeft(player),
                     happy}};
}

Json nextAfterCancel(Account& player, const std::string& next, bool hasVideo)
{
    return Json::array({Json{next, cashForVideo, dragonVideosLeft(player), int(hasVideo)}});
}

Reply cancelOrder(const Request& request)
{
    constexpr int videoPlace = 100;
    Account& player = request.player;
    auto& places = player.part<Orders>().dragon;
    const int place = Number(request.data[2]);
    // This number stands for no order: nothing is cancelled, and the reply only tells how many
    // videos are left.
    if (place == videoPlace)
        return {.data = nextAfterCancel(player, "", false)}; // it stays for today
    const auto found = places.find(place);
    if (found == places.end() || found->second.goods.empty())
        return refused();
    DragonOrder& order = found->second;
    // Empty goods make addOrder() deal anew, and next holds it back for the ten minutes of rest.
    // Until then takeOrder() refuses this place.
    order.goods.clear();
    order.next = toText(utcNow() + rest);
    order.hasVideo = dragonVideosLeft(player) > 0;
    return {.data = nextAfterCancel(player, order.next, order.hasVideo)};
}

Reply payForVideo(const Request& request)
{
    // Asking first also brings the day's count up to date before it is raised below.
    if (dragonVideosLeft(request.player) == 0)
        return refused();
    ++request.player.part<Orders>().dragonVideos;
    // The video pays cash and counts as a dragon trade, though no order is touched.
    credit(request.player, e_RewardType::Cash, 0, cashForVideo);
    countDeed(request.player, request.tables, {eMissionKind::DRAGON_TRADE});
    return {};
}

} // namespace

const AdGifts dragonGifts{{e_AdRewardType::DragonShop, payForVideo}};
const Modes dragonOrderModes{
    {"npcaddorder", addOrder},
    {"npcrewardorder", takeOrder},
    {"npcdelorder", cancelOrder},
};

} // namespace quillhaven
