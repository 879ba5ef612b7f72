/*
 * Checks what waiting time and missing gold cost in cash. The prices are filled in by hand before
 * each calculation, so the expected numbers follow from the few lines above them and not from the
 * game's own tables.
 */
#include <gtest/gtest.h>

#include "data/cash_prices.h"

#include "data/game_data_manager.h"
#include "engine/runtime.h"

namespace
{

using namespace quillhaven;

TEST(CashPrices, ARowCountsUpToItsTimeAndTheLastOneBeyond)
{
    cash_instant_List.loadText("[[1, 60, 1, 2], [2, 600, 5, 8], [3, 3600, 20]]");
    // A row's time is included: 60 seconds cost 1 and 61 already 5. Past 3600 the last row goes on
    // serving.
    const std::pair<int, int> prices[] = {{0, 1}, {60, 1}, {61, 5}, {601, 20}, {7200, 20}};
    for (const auto& [seconds, cash] : prices)
        EXPECT_EQ(Get_Instant_Cash3(seconds), cash) << seconds;
    EXPECT_EQ(Get_Instant_Cash3(100, e_InstatntCashType::DUNGEON), 8);
}

TEST(CashPrices, EachStartedStepCosts)
{
    Runtime game({});
    GameDataManager::Instance()->cash_instant_dragon = {{{10, 2}, {20, 3}, {0, 7}}};
    // The first hour has six steps of 10 minutes at 2, the second three of 20 minutes at 3, and
    // whatever lies beyond adds 7 once: 12 + 9 + 7 = 28.
    const std::pair<int, int> prices[] = {{-90, 0},   {0, 0},     {1, 2},     {600, 2},   {601, 4},
                                          {3600, 12}, {3601, 15}, {7200, 21}, {90000, 28}};
    for (const auto& [seconds, cash] : prices)
        EXPECT_EQ(Get_Instant_Cash(seconds, 3), cash) << seconds;
    EXPECT_EQ(Get_Instant_Cash(600, 8), 0);
}

TEST(CashPrices, AProductIsCheapNearItsEnd)
{
    Runtime game({});
    GameDataManager::Instance()->cash_min_product = {5, 2};
    // Up to 5 minutes cost 2. The other 3300 seconds split into 18 steps (20 less 2) of about
    // 183.3 seconds, and each one begun adds 2, so 483 is still in the first and 484 in the
    // second.
    const std::pair<int, int> prices[] = {{300, 2}, {301, 4}, {483, 4}, {484, 6}};
    for (const auto& [seconds, cash] : prices)
        EXPECT_EQ(Get_Instant_Cash2(seconds, 3600, 20), cash) << seconds;
    EXPECT_EQ(Get_Instant_Cash2(3000, 3600, 2), 2) << "a full price that is the least one";
}

TEST(CashPrices, MissingGoldIsPaidInWholeCash)
{
    Runtime game({});
    const auto price = [](int standard, int gold) {
        My<CashPrices>().transNeedGoldCashStandard = standard;
        return TransNeedGoldCash(gold);
    };
    // The least price is 1, even for no gold. With 100 a half goes up, as 150 gives 2 and 250
    // gives 3, yet 500 at 200 gives 2, so keep both cases when touching the rounding.
    EXPECT_EQ(price(100, 0), 1);
    EXPECT_EQ(price(100, 149), 1);
    EXPECT_EQ(price(100, 150), 2);
    EXPECT_EQ(price(100, 200), 2);
    EXPECT_EQ(price(100, 250), 3);
    EXPECT_EQ(price(200, 500), 2);
    EXPECT_EQ(price(0, 500), 500) << "the server has not told its standard yet";
}

} // namespace
