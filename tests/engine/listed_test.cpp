#include "engine/listed.h"

#include <gtest/gtest.h>

#include <string_view>

using namespace engine;

namespace
{

struct Medal
{
    std::string_view name;
    int points;
};
using Medals = Listed<Medal>;

const size_t medalsBefore = Medals::all().size();
const Medals fieldMedals{{"Sower", 5}, {"Reaper", 10}};
const Medals barnMedals{{"Milker", 7}, {"Sower", 99}};

TEST(Listed, HoldsThePartsOfAll)
{
    EXPECT_EQ(medalsBefore, 0u);
    EXPECT_EQ(Medals::all().size(), 4u);
    takeReports();
    ASSERT_TRUE(Medals::find<&Medal::name>("Milker"));
    EXPECT_EQ(Medals::find<&Medal::name>("Milker")->points, 7);
    EXPECT_EQ(Medals::find<&Medal::name>("Sower")->points, 5);
    EXPECT_FALSE(Medals::find<&Medal::name>("Idler"));
    EXPECT_EQ(takeReports(), std::vector<std::string>{"\"Sower\" is listed twice"});
}

} // namespace
