#include "server/shops/piggy_bank.h"

#include <algorithm>

#include "server/game_tables.h"
#include "server/shops/purchases.h"

namespace quillhaven
{

namespace
{

constexpr int fromLevel = 5, bankPackage = 60;

std::string thisMonth()
{
    return toText(utcNow(), "yyMM");
}

// Of the month: the next one begins within its first day's 31 others.
std::string monthEnd()
{
    const Instant first = readInstant(thisMonth() + "01000000");
    return toText(first + 31 * 24h, "yyMM") + "01000000";
}

PiggyBank& bankOf(Account& player)
{
    PiggyBank& bank = player.part<PiggyBank>();
    bank.feed(0);
    return bank;
}

Reply tellBank(const Request& request)
{
    constexpr int look = 1;
    return {.data = {{look, thisMonth() + "01000000", monthEnd(), fromLevel, PiggyBank::forDragon,
                      PiggyBank::forElephant, PiggyBank::forWhale, PiggyBank::least, PiggyBank::most},
                     Json::array({bankOf(request.player).points})}};
}

std::optional<Reply> sellBank(const Request& request, int billingIndex)
{
    const Json& package = tableRow(tableRows(request.tables, "packageData.json"), "index", bankPackage);
    if (package.value("billing_index", 0) != billingIndex)
        return {};
    PiggyBank& bank = bankOf(request.player);
    if (bank.points < PiggyBank::least)
        return refused;
    const int paid = std::exchange(bank.points, 0);
    request.player.cash += paid;
    return sold(Json::array({{e_RewardType::Cash, 0, paid}}));
}

} // namespace

void PiggyBank::feed(int deliveryPoints)
{
    if (std::exchange(month, thisMonth()) != month)
        points = 0; // another bank
    points = std::min(points + deliveryPoints, most);
}

const Modes piggyBankServerModes{{"mybank", tellBank}};
const StoreSales piggyBankSales{{sellBank}};

} // namespace quillhaven
