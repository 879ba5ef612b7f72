#include <algorithm>

#include "core/yearly.h"
#include "server/events/calendar.h"
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/rewards.h"

namespace quillhaven
{

namespace
{

struct SeasonShopping
{
    static constexpr auto part = "seasonShop";
    std::map<int, int> bought;       // how often, by item
    std::map<int, std::string> last; // when, by item
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(SeasonShopping, bought, last)
};

// [item, product, price, description, how often, kind, start, end, order, tab]
const Json* itemOf(const Folder& tables, int64_t item)
{
    const Json& rows = tableRows(tables, "seasonshop.json");
    const auto row = std::ranges::find_if(rows, [=](const Json& row) { return row.at(0) == item; });
    return row != rows.end() ? &*row : nullptr;
}

constexpr int eventTab = 4; // those before it belong to the time attack

// The one that is on, or comes next. It sells a little longer than it lasts.
OperationEvent fairNow(const Folder& tables)
{
    return operationEventAt(tables, utcNow() - tolerance);
}

// What is limited is there anew in each season, and at each fair.
Instant soldSince(const Json& item, const Folder& tables)
{
    const int tab = item.at(9);
    return tab == eventTab ? fairNow(tables).start : tab < eventTab ? timeAttackAt(tables, utcNow()).start : Instant();
}

SeasonShopping& shoppingNow(const Request& request)
{
    auto& shopping = request.player.part<SeasonShopping>();
    std::erase_if(shopping.bought, [&](const auto& purchase) {
        const Json* item = itemOf(request.tables, purchase.first);
        return !item || readInstant(shopping.last[purchase.first]) < soldSince(*item, request.tables);
    });
    return shopping;
}

// Not set: always.
TimeWindow timeOf(const Json& item)
{
    const auto time = [&](size_t column) {
        return parseInstant(item.at(column).get<std::string>()).value_or(Instant());
    };
    return ThisYears({time(6), time(7)}, utcNow() - tolerance);
}

bool payPrice(Account& player, const Json& line)
{
    const auto kind = line.at(0).get<e_RewardType>();
    const int64_t amount = line.at(2);
    return amount == 0 || (kind == e_RewardType::Mater ? take(player, line.at(1), amount) : pay(player, kind, amount));
}

// What the event sells takes the material that the event is about.
Json priceOf(const Json& item, const Folder& tables)
{
    Json price = item.at(2);
    if (item.at(9) == eventTab && price.at(0) == e_RewardType::Mater)
        price.at(1) = fairNow(tables).material;
    return price;
}

template <bool ofEvent>
Reply buy(const Request& request)
{
    const Json* item = itemOf(request.tables, request.data[1].AsInt());
    if (!item || (item->at(9) == eventTab) != ofEvent)
        return refused();
    const auto [start, end] = timeOf(*item); // next year's, once it is over
    if (!isDue(start) || hasEnded(end) || (ofEvent && !isDue(fairNow(request.tables).start)))
        return ended;
    const Json price = priceOf(*item, request.tables);
    SeasonShopping& shopping = shoppingNow(request);
    const int index = item->at(0), most = item->at(4);
    if ((most > 0 && shopping.bought[index] >= most) || !payPrice(request.player, price))
        return refused();
    ++shopping.bought[index];
    shopping.last[index] = toText(utcNow());
    credit(request.player, item->at(1));
    return {.data = {1, index, item->at(1), price, item->at(5)}};
}

Reply tellSeasonShopping(const Request& request)
{
    SeasonShopping& shopping = shoppingNow(request);
    Json rows = Json::array();
    for (const auto& [item, count] : shopping.bought)
        rows.push_back({item, shopping.last[item], count, 0});
    return {.data = {1, rows}};
}

} // namespace

const Modes seasonShopModes{
    {"buyseasonshop", buy<false>},
    {"buyeventbw", buy<true>},
    {"seasonshophistory", tellSeasonShopping},
};

} // namespace quillhaven
