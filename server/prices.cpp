/*
 * Reckons what missing gold and spared time cost in cash, and lists the price of each material in
 * a given currency.
 */
#include "server/prices.h"

#include <algorithm>

#include "data/missing_money.h"
#include "server/game_tables.h"
#include "server/modes.h"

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
    // Time within the tolerance is not charged: with 603 seconds left, a row for 600 is still long
    // enough, as 598 are looked up. The first match is the cheapest fit only while the rows are
    // sorted by length.
    const int64_t seconds = (left - tolerance).wholeSeconds();
    const Json& prices = tableRows(tables, "Instantcash.json");
    const auto found = std::ranges::find_if(prices, [&](const Json& row) { return row.at(1) >= seconds; });
    return found != prices.end() ? found->at(column) : prices.back().at(column);
}

std::map<int64_t, int64_t> materialPrices(const Folder& tables, const char* currency)
{
    // A material whose row lacks the currency is listed at 0, not left out.
    std::map<int64_t, int64_t> prices;
    for (const Json& row : tableRows(tables, "material.json"))
        prices[row.at("material_index")] = row.value(currency, 0);
    return prices;
}

} // namespace quillhaven
