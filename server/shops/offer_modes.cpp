// Packages that are offered for a while. One at most opens by itself each day, and none on a player's first.
#include <algorithm>

#include "core/yearly.h"
#include "server/game_tables.h"
#include "server/heroes/expeditions.h"
#include "server/quests/levels.h"
#include "server/rewards.h"
#include "server/shops/purchases.h"
#include "server/social/mailbox.h"
#include "server/statuses.h"

namespace quillhaven
{

namespace
{

constexpr auto saleLasts = 1h, salesRest = 24h;

struct ShortSale
{
    int type = 0; // the screen that shows it
    std::string end, again;
    bool isBought = false;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(ShortSale, type, end, again, isBought)
};

struct SpecialOffers
{
    static constexpr auto part = "offers";
    std::string lastSeen;             // the day
    std::set<int> seen;               // of those between two times
    std::map<int, std::string> begun; // of those by condition, and when
    std::set<int> seenByCondition;
    std::map<int, ShortSale> sales; // the latest of each package
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(SpecialOffers, lastSeen, seen, begun, seenByCondition, sales)
};

bool isForLevelOf(const Request& request, const Json& offer)
{
    const int64_t level = standingOf(request.player, request.tables).level;
    return offer.at(5) <= level && level <= offer.at(6);
}

std::string thisDay()
{
    return toText(utcNow(), "yyyyMMdd");
}

bool mayOpenByItself(Account& player)
{
    return player.part<SpecialOffers>().lastSeen != thisDay() && !player.created.starts_with(thisDay());
}

// --- Between two times

TimeWindow timeOf(const Json& row)
{
    return ThisYears({readInstant(row.at(3).get<std::string>()), readInstant(row.at(4).get<std::string>())},
                     utcNow() - tolerance);
}

Json tellPeriod(const Request& request, const Json& row)
{
    const int package = row.at(0);
    const bool isNew = request.player.part<SpecialOffers>().seen.count(package) == 0;
    return {package, int(isNew && mayOpenByItself(request.player)), toText(timeOf(row).end)};
}

Reply tellPeriodOffers(const Request& request)
{
    const int seen = Number(request.data[2][0]);
    if (seen > 0)
    {
        request.player.part<SpecialOffers>().seen.insert(seen);
        request.player.part<SpecialOffers>().lastSeen = thisDay();
    }
    const Instant now = utcNow();
    Reply all;
    int last = 0;
    for (const Json& row : tableRows(request.tables, "ConditionalPeriod.json"))
    {
        const int package = row.at(0);
        const auto [start, end] = timeOf(row);
        const bool isOffered = start <= now && now < end && isForLevelOf(request, row);
        if (seen > 0 && package == seen)
            return {.data = tellPeriod(request, row)};
        if (isOffered && package != last)
            all.data.push_back(tellPeriod(request, row));
        last = package;
    }
    return all;
}

// --- By condition

bool isMet(Account& player, int condition, int64_t target)
{
    enum Condition
    {
        ExpeditionFailed = 1,
        GoodsPileUp,
    };
    if (condition == ExpeditionFailed)
        return std::ranges::any_of(player.part<Expeditions>().boards, [](const auto& board) {
            return std::ranges::any_of(board.second.places, [](const StagePlace& place) {
                return place.outcome == StagePlace::Failed && place.isOver();
            });
        });
    int64_t goods = 0;
    for (const auto& [material, count] : player.materials)
        goods += count;
    return condition == GoodsPileUp && goods >= target;
}

Instant endOf(const Json& offer, const std::string& begun)
{
    return readInstant(begun) + std::chrono::seconds(offer.at(7).get<int>());
}

// Each is offered once, one at a time.
Reply tellConditionalOffer(const Request& request)
{
    Account& player = request.player;
    auto& offers = player.part<SpecialOffers>();
    if (const int seen = Number(request.data[2][0]); seen > 0)
    {
        offers.seenByCondition.insert(seen);
        offers.lastSeen = thisDay();
    }
    const Json& rows = tableRows(request.tables, "ConditionalType.json");
    const auto tell = [&](const Json& row) {
        const int offer = row.at(0);
        const bool isNew = offers.seenByCondition.count(offer) == 0;
        return Reply{.data = {offer, int(isNew && mayOpenByItself(player)), offers.begun.at(offer)}};
    };
    for (const Json& row : rows)
        if (const auto begun = offers.begun.find(row.at(0));
            begun != offers.begun.end() && utcNow() < endOf(row, begun->second))
            return tell(row);
    for (const Json& row : rows)
        if (!offers.begun.contains(row.at(0)) && isForLevelOf(request, row) && isMet(player, row.at(3), row.at(4)))
        {
            offers.begun[row.at(0)] = toText(utcNow());
            return tell(row);
        }
    return {};
}

// --- For a short while

Json tellSale(int package, const ShortSale& sale)
{
    const bool isRunning = !sale.isBought && readInstant(sale.end) > utcNow();
    return {package, sale.type, int(isRunning), sale.end, sale.again, int(sale.isBought)};
}

const Json& shortSalePackage(const Request& request, int package)
{
    constexpr int shortSale = 13;
    static const Json none = Json::object();
    const Json& row = tableRow(tableRows(request.tables, "packageData.json"), "index", package);
    return row.value("package_type", 0) == shortSale ? row : none;
}

// One begins if none runs or ran lately. Whatever the game has said, it hears how that stands.
Reply tellSales(const Request& request)
{
    const Answer& told = request.data[2];
    auto& sales = request.player.part<SpecialOffers>().sales;
    if (told.empty())
    {
        Reply all;
        for (const auto& [package, sale] : sales)
            all.data.push_back(tellSale(package, sale));
        return all;
    }
    const int package = Number(told[0]);
    const Json& row = shortSalePackage(request, package);
    const bool mayBegin = !row.empty() &&
                          row.value("start_lv", 0) <= standingOf(request.player, request.tables).level &&
                          std::ranges::all_of(sales, [](const auto& one) { return isDue(one.second.again); });
    if (mayBegin && Number(told[2]) == 1)
        sales[package] = {.type = Number(told[1]),
                          .end = toText(utcNow() + saleLasts),
                          .again = toText(utcNow() + saleLasts + salesRest)};
    const auto latest =
        std::ranges::max_element(sales, {}, [](const auto& one) -> const std::string& { return one.second.end; });
    return latest == sales.end() ? Reply() : Reply{.data = tellSale(latest->first, latest->second)};
}

Reply tellSaleTimes(const Request&)
{
    const auto text = [](auto time) { return std::to_string(std::chrono::seconds(time).count()); };
    return {.data = {text(saleLasts), text(salesRest)}};
}

Reply sellShortSale(const Request& request)
{
    constexpr int ordinary = 3; // as purchases are counted
    Account& player = request.player;
    const int package = Number(request.data[2]);
    const Json& row = shortSalePackage(request, package);
    auto& sales = player.part<SpecialOffers>().sales;
    const auto sale = sales.find(package);
    if (row.empty() || sale == sales.end() || sale->second.isBought)
        return refused();
    if (hasEnded(sale->second.end))
        return ended;
    int& bought = player.part<Purchases>().count(ordinary, package, row.value("sub_index", 0));
    const int most = row.value("buy_count", 0);
    const int64_t price = row.value("cost_value", 0);
    if ((most > 0 && bought >= most) || e_RewardType(row.value("cost_type", 0)) != e_RewardType::Cash ||
        !pay(player, e_RewardType::Cash, price))
        return refused();
    ++bought;
    sale->second.isBought = true;
    sale->second.end = toText(utcNow());
    sale->second.again = toText(utcNow() + salesRest);
    const Json& goods = row.at("package_product");
    sendMail(player, {.title = textNumber(row.at("post_name")),
                      .text = textNumber(row.at("post_desc")),
                      .goods = withFreeCash(goods, row.value("cash_amount_free", 0)),
                      .kind = ePostKind::PAYMENT});
    return {.data = {price, sale->second.again, goods}};
}

// What is cheaper now: [[package, percent, start, end], …]
Reply tellDiscounts(const Request& request)
{
    Reply reply;
    for (const Json& row : tableRows(request.tables, "packageData.json"))
        if (row.value("package_type", 0) == Number(request.data[0]) && row.value("saleRate", 0) > 0)
            reply.data.push_back(
                {row.at("index"), row.at("saleRate"), row.value("startSaleTime", ""), row.value("endSaleTime", "")});
    return reply;
}

} // namespace

bool isOffered(const Request& request, const Json& offer)
{
    if (!isForLevelOf(request, offer))
        return false;
    if (offer.at(3).is_string()) // between two times
        return isDue(timeOf(offer).start) && !hasEnded(timeOf(offer).end);
    const auto& begun = request.player.part<SpecialOffers>().begun;
    const auto known = begun.find(offer.at(0));
    return known != begun.end() && !hasEnded(endOf(offer, known->second));
}

const Statuses offerStatuses{{StatusKind::PeriodPackage, tellPeriodOffers},
                             {StatusKind::ConditionalPackage, tellConditionalOffer},
                             {StatusKind::TimeSaleStart, tellSaleTimes},
                             {StatusKind::TimeSale, tellSales}};
const Modes offerModes{{"buypkgtimesale", sellShortSale}, {"setlist", tellDiscounts}};

} // namespace quillhaven
