/*
 * Checks that "checkstatus" keeps the time of a find and tells it again after another sign-in.
 */
#include "tests/server/server_test.h"

#include <algorithm>

#include "engine/time_values.h"

namespace
{

using namespace quillhaven;

TEST_F(ServerTest, RemembersWhenTheLastFindWasTaken)
{
    const Json everything{"7", "0", ""}, taken{"7", "2", {"1"}};
    const std::string player = beNew();
    signIn(player);
    EXPECT_EQ(std::ranges::count(ask("checkstatus", everything), Json({2, {""}})), 1);
    const Json told = ask("checkstatus", taken);
    const auto when = parseInstant(told.at(0).at(1).at(0).get<std::string>());
    ASSERT_TRUE(when);
    EXPECT_LT(utcNow() - *when, Duration(10s));
    // The entry must come back exactly as it was told, and once, so the stored time hasn't been
    // replaced by a newer one.
    signIn(player);
    EXPECT_EQ(std::ranges::count(ask("checkstatus", everything), told.at(0)), 1);
}

} // namespace
