// Gold for gems, and the starter packages of which the HUD reminds.
#include <cmath>

#include "server/game_tables.h"
#include "server/rewards.h"
#include "server/shops/purchases.h"
#include "server/sign_in.h"

namespace quillhaven
{

namespace
{

constexpr int gold = 1; // a row's type

// A good never bought before uses its own first-time columns, if event_kind_first isn't 0;
// otherwise the ordinary ones hold. The sale is a percentage and applies only when the event has
// the bit cheaper: 200 with a sale of 15 costs 170.
int64_t priceOfGood(const Json& row, Account& player)
{
    constexpr int cheaper = 1;
    const bool isFirst =
        player.part<Purchases>().count(gold, row.at("index")) == 0 && row.value("event_kind_first", 0) != 0;
    const int event = row.value(isFirst ? "event_kind_first" : "event_kind", 0);
    const int sale = event & cheaper ? row.value(isFirst ? "event_sale_amount_first" : "event_sale_amount", 0) : 0;
    // Halves go to the even number by default, so 25 at half price costs 12.
    return int64_t(std::nearbyint(row.at("cost_and_value").get<double>() * (100 - sale) / 100));
}

Reply buyGold(const Request& request)
{
    Account& player = request.player;
    const int good = Number(request.data[1]);
    const Json& row = tableRow(tableRows(request.tables, "CashStoreData.json"), "index", good);
    // The empty test must come first, as at() throws on a missing column.
    if (row.empty() || row.at("type") != gold || e_RewardType(row.at("cost_kind")) != e_RewardType::Cash)
        return refused();
    // Both are worked out before the purchase is counted below, since the price depends on whether
    // this is the first.
    const int64_t price = priceOfGood(row, player), amount = amountOfGood(row, player, request.tables);
    // The amount is tested before pay(), so cash isn't taken for nothing.
    if (amount <= 0 || !pay(player, e_RewardType::Cash, price))
        return refused();
    credit(player, e_RewardType::Gold, 0, amount);
    ++player.part<Purchases>().count(gold, good);
    return {.data = {good, e_RewardType::Gold, amount, e_RewardType::Cash, price}};
}

// [[package, lowest level, highest level], …]
Json starterPackages(Account&, const Folder& tables)
{
    constexpr int starterTab = 1;
    Json told = Json::array();
    // Packages without a Tap_Type count as 0 and are left out.
    for (const Json& package : tableRows(tables, "packageData.json"))
        if (package.value("Tap_Type", 0) == starterTab)
            told.push_back({package.at("index"), package.at("start_lv"), package.at("end_lv")});
    return told;
}

} // namespace

// The second mode has no handler, just a fixed empty list as its answer.
const Modes goodsModes{{"buygoods", buyGold}, {"myfirstbuygoods", "[]"}};
const ToldAtSignIn starterPackagesTold{{39, starterPackages}};

} // namespace quillhaven
