// The elves' exchange offers something else each day, to everybody alike.
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/rewards.h"

namespace quillhaven
{

namespace
{

int64_t elfDayOf(Instant time)
{
    return time.ticks / Duration(24h).ticks;
}

// [[gets, [pays, amount], gold]…]
const Json& elfOffersOf(int64_t day, const Folder& tables)
{
    const Json& days = tableRows(tables, "server/elf_trades.json");
    // The offers go round: with 5 days in the table, day 12 shows row 2. Both modes pick by the
    // day's number, so they agree on what was offered.
    return days.at(size_t(day) % days.size());
}

Reply tellElfOffers(const Request& request)
{
    constexpr int elf = 252;
    const int64_t today = elfDayOf(utcNow());
    const Instant start{today * Duration(24h).ticks};
    return {.data = {today, elf, toText(start), toText(start + 24h), elfOffersOf(today, request.tables)}};
}

// Who opened the exchange before midnight still gets what they saw there.
Reply tradeWithElves(const Request& request)
{
    constexpr int64_t most = 99;
    const int64_t day = request.data[1].AsInt(), today = elfDayOf(utcNow()), amount = request.data[3].AsInt();
    // The limits keep the products below small and stop an amount of 0 or less from turning a
    // payment round.
    if (amount < 1 || amount > most)
        return refused();
    if (day < today - 1 || day > today + 1)
        return ended;
    const Json& offers = elfOffersOf(day, request.tables);
    // A negative number becomes a huge size_t, so the one check against size() catches it too.
    const auto slot = size_t(request.data[2].AsInt());
    if (slot >= offers.size())
        return refused();
    const Json& offer = offers[slot];
    // Both are for a single trade: 3 trades at 2 pieces and 50 gold take 6 pieces and 150 gold.
    const int64_t each = offer[1][1], gold = offer[2];
    if (!take(request.player, offer[1][0], each * amount) || !pay(request.player, e_RewardType::Gold, gold * amount))
        return refused();
    credit(request.player, e_RewardType::Mater, offer[0], amount);
    return {.data = {1}};
}

} // namespace

const Modes elfModes{{"tradeinfo", tellElfOffers}, {"trademtrl", tradeWithElves}};

} // namespace quillhaven
