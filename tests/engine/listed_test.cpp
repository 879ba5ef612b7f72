#include "engine/listed.h"

#include <gtest/gtest.h>

#include <string_view>

using namespace engine;

namespace
{

using Medals = Listed<std::string_view>;

const size_t medalsBefore = Medals::all().size();
const Medals fieldMedals{"Sower", "Reaper"};
const Medals barnMedals{"Milker"};

TEST(Listed, HoldsThePartsOfAll)
{
    EXPECT_EQ(medalsBefore, 0u);
    EXPECT_EQ(Medals::all(), (std::vector<std::string_view>{"Sower", "Reaper", "Milker"}));
}

} // namespace
