#include <algorithm>

#include "data/missing_money.h"
#include "server/coupons.h"
#include "server/game_tables.h"
#include "server/modes.h"
#include "user/records/save_activity.h"

namespace quillhaven
{

int64_t cashForGold(int64_t gold)
{
    return CashForMissing(gold, goldForCash);
}

// The price of the first span that is long enough, or of the longest.
int64_t cashForTime(Duration left, const Folder& tables, bool ofExpedition)
{
    const size_t column = ofExpedition ? 3 : 2;
    const int64_t seconds = (left - tolerance).wholeSeconds();
    const Json& prices = tableRows(tables, "Instantcash.json");
    const auto found = std::ranges::find_if(prices, [&](const Json& row) { return row.at(1) >= seconds; });
    return found != prices.end() ? found->at(column) : prices.back().at(column);
}

std::map<int64_t, int64_t> materialPrices(const Folder& tables, const char* currency)
{
    std::map<int64_t, int64_t> prices;
    for (const Json& row : tableRows(tables, "material.json"))
        prices[row.at("material_index")] = row.value(currency, 0);
    return prices;
}

namespace
{

Reply swapCashForGold(const Request& request)
{
    Account& player = request.player;
    const int64_t gold = request.data[1].AsInt(), price = cashForGold(gold);
    if (gold <= 0 || player.cash < price)
        return refused();
    player.cash -= price;
    player.gold += gold;
    return {.data = {gold, price}};
}

Reply swapCashForSocialPoints(const Request& request)
{
    Account& player = request.player;
    const int64_t pointsForCash = tableRows(request.tables, "gamedata.json", "socialpoint_buy_cash");
    const int64_t points = request.data[1].AsInt(), price = CashForMissing(points, pointsForCash);
    if (points <= 0 || player.cash < price)
        return refused();
    player.cash -= price;
    player.socialPoint += points;
    return {.data = {points, price}};
}

// None where a material or its number is not one that can be bought. What has no price isn't for sale.
std::optional<int64_t> priceOf(const Answer& materials, const std::map<int64_t, int64_t>& prices)
{
    constexpr int64_t mostAtOnce = 1'000'000;
    int64_t sum = 0;
    for (const Answer& row : materials)
    {
        const auto price = prices.find(row[0].AsInt());
        const int64_t count = row[1].AsInt();
        if (price == prices.end() || price->second <= 0 || count <= 0 || count > mostAtOnce)
            return {};
        sum += price->second * count;
    }
    return sum;
}

// 0 when it is none.
int boardOf(const Answer& purpose, const Answer& place)
{
    return purpose.AsInt() == int(e_SaveActivityType::BUYMTRL_FIELDUNIT) ? number(place[0]) : 0;
}

Reply buyMaterials(const Request& request)
{
    const bool inGold = request.data[3].AsInt() == 1;
    int64_t& money = inGold ? request.player.gold : request.player.cash;
    const int coupon = int(request.data[6].AsInt());
    auto price = priceOf(request.data[1], materialPrices(request.tables, inGold ? "max_cost" : "cash"));
    const int board = boardOf(request.data[4], request.data[5]);
    if (!price || (coupon && !request.player.part<Coupons>().takeForGoods(coupon, board)))
        return refused();
    if (coupon)
        price = 0;
    if (money < *price)
        return refused();
    money -= *price;
    for (const Answer& row : request.data[1])
        request.player.materials[int(row[0].AsInt())] += row[1].AsInt();
    return {.data = Json::array({*price})};
}

} // namespace

const Modes shopModes{
    {"swapcashforgold", swapCashForGold},
    {"swapcashforsp", swapCashForSocialPoints},
    {"buymtrl", buyMaterials},
};

} // namespace quillhaven
