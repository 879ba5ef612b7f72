#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

class PlacesTest : public ServerTest
{
protected:
    std::pair<int, int> woods()
    {
        for (const Json& place : ask("eventmap", {"1"}))
            if (place.at(1) == 2)
                return {place.at(3), place.at(5)};
        return {};
    }
};

TEST_F(PlacesTest, KeepClearOfWhatWasBuiltBefore)
{
    constexpr int fountain = 70, fountainSize = 2, woodsSize = 3, column = 18, row = 32; // amid the planned place
    const int64_t me = signIn(beNew()).at(0);
    server.change(me, [](Account& account) {
        account.town = {.units = {{1, {.guid = 1, .kind = fountain, .x = column, .z = row}}}, .nextGuid = 2};
    });
    const auto [x, z] = woods();
    EXPECT_TRUE(x >= column + fountainSize || x + woodsSize <= column || z >= row + fountainSize ||
                z + woodsSize <= row)
        << x << ", " << z;
    EXPECT_EQ(woods(), std::pair(x, z)) << "it stays there";
}

} // namespace
