#include "server/shops/piggy_bank.h"

#include <algorithm>

#include "server/game_tables.h"
#include "server/shops/purchases.h"

namespace quillhaven
{

namespace
{

constexpr int fromLevel = 5, bankPackage = 60;

// The bank of that time, or a later one that the game knows already.
PiggyBank& bankAt(Account& player, Instant time)
{
    PiggyBank& bank = player.part<PiggyBank>();
    const std::string month = toText(time, "yyMM");
    if (bank.month < month)
        bank = {.month = month};
    return bank;
}

PiggyBank& bankOf(Account& player)
{
    return bankAt(player, utcNow() - tolerance);
}

Reply tellBank(const Request& request)
{
    constexpr int look = 1;
    const PiggyBank& bank = bankAt(request.player, utcNow() + tolerance);
    const Instant start = readInstant(bank.month + "01000000"),
                  nextMonth = start + 31 * 24h; // on one of its first days
    return {.data = {{look, toText(start), toText(nextMonth, "yyMM") + "01000000", fromLevel, PiggyBank::forDragon,
                      PiggyBank::forElephant, PiggyBank::forWhale, PiggyBank::least, PiggyBank::most},
                     Json::array({bank.points})}};
}

std::optional<Reply> sellBank(const Request& request, int billingIndex)
{
    const Json& package = tableRow(tableRows(request.tables, "packageData.json"), "index", bankPackage);
    if (package.value("billing_index", 0) != billingIndex)
        return {};
    PiggyBank& bank = bankOf(request.player);
    if (bank.points < PiggyBank::least)
        return ended; // a new month has begun
    if (!request.player.part<Purchases>().takeToday(billingIndex))
        return cameToday;
    const int paid = std::exchange(bank.points, 0);
    request.player.cash += paid;
    return sold(Json::array({{e_RewardType::Cash, 0, paid}}));
}

} // namespace

void feedPiggyBank(Account& player, int points)
{
    if (player.level < fromLevel)
        return; // they have none yet
    PiggyBank& bank = bankOf(player);
    bank.points = std::min(bank.points + points, PiggyBank::most);
}

const Modes piggyBankServerModes{{"mybank", tellBank}};
const StoreSales piggyBankSales{{sellBank}};

} // namespace quillhaven
