#include <gtest/gtest.h>

#include <algorithm>
#include <array>

#include "engine/random.h"

namespace
{

using namespace engine;

TEST(Random, StaysInItsRangeAndReachesAllOfIt)
{
    seedRandom(1);
    std::array<int, 3> seen{};
    for (int i = 0; i < 300; ++i)
    {
        const int number = randomInt(-1, 2);
        ASSERT_TRUE(number >= -1 && number < 2);
        ++seen[number + 1];
        const float part = randomFloat(0.5f, 0.6f);
        ASSERT_TRUE(part >= 0.5f && part <= 0.6f);
    }
    EXPECT_GT(std::ranges::min(seen), 50);
    EXPECT_EQ(randomInt(4, 4), 4);
    randomInt(INT_MIN, INT_MAX);
}

TEST(Random, TheSameSeedGivesTheSameNumbers)
{
    const auto draw = [] { return std::array{randomInt(0, 1000000), randomInt(0, 1000000)}; };
    seedRandom(7);
    const auto first = draw();
    seedRandom(7);
    EXPECT_EQ(draw(), first);
    EXPECT_NE(draw(), first);
}

} // namespace
