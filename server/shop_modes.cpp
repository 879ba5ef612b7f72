/*
 * Sells gold and social points for cash, and materials for gold or cash. Each handler works out
 * the price from the server's own tables or formulas, compares it with the balance, and only then
 * changes the account. The reply repeats what was charged, so that the game can follow. For
 * materials a coupon can take the place of the price.
 */
#include <algorithm>

#include "server/coupons.h"
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/prices.h"
#include "user/records/save_activity.h"

namespace quillhaven
{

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
    // Zero or negative points are refused here, before the price is used, since adding them would
    // lower the player's own count.
    if (points <= 0 || player.cash < price)
        return refused();
    player.cash -= price;
    player.socialPoint += points;
    return {.data = {points, price}};
}

// None where a material or its number is not one that can be bought. What has no price isn't for sale.
std::optional<int64_t> priceOf(const Answer& materials, const std::map<int64_t, int64_t>& prices)
{
    // Bounds each row, so that a count from the request can't blow up the product with the price.
    constexpr int64_t mostAtOnce = 1'000'000;
    int64_t sum = 0;
    for (const Answer& row : materials)
    {
        const auto price = prices.find(row[0].AsInt());
        const int64_t count = row[1].AsInt();
        if (price == prices.end() || price->second <= 0 || count <= 0 || count > mostAtOnce)
            return {};
        // 3 pieces at 20 and 2 at 50 make 160. One bad row voids the whole list, so nothing is
        // sold in part.
        sum += price->second * count;
    }
    return sum;
}

// 0 when it is none.
int boardOf(const Answer& purpose, const Answer& place)
{
    return purpose.AsInt() == int(e_SaveActivityType::BUYMTRL_FIELDUNIT) ? Number(place[0]) : 0;
}

Reply buyMaterials(const Request& request)
{
    const bool inGold = request.data[3].AsInt() == 1;
    // A reference, so the check and the deduction below both work on the balance that was chosen.
    int64_t& money = inGold ? request.player.gold : request.player.cash;
    const int coupon = Number(request.data[6]);
    auto price = priceOf(request.data[1], materialPrices(request.tables, inGold ? "max_cost" : "cash"));
    const int board = boardOf(request.data[4], request.data[5]);
    // The price is tested first, so a coupon isn't asked for when the goods can't be bought.
    if (!price || (coupon && !request.player.part<Coupons>().takeForGoods(coupon, board)))
        return refused();
    // With a coupon the goods are free, and the reply tells a price of 0.
    if (coupon)
        price = 0;
    if (money < *price)
        return refused();
    money -= *price;
    // A material listed twice is added twice, just as priceOf() charged for it twice.
    for (const Answer& row : request.data[1])
        request.player.materials[Number(row[0])] += row[1].AsInt();
    return {.data = Json::array({*price})};
}

} // namespace

const Modes shopModes{
    {"swapcashforgold", swapCashForGold},
    {"swapcashforsp", swapCashForSocialPoints},
    {"buymtrl", buyMaterials},
};

} // namespace quillhaven
