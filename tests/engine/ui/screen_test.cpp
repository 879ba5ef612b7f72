#include "tests/engine/ui/screen.h"

namespace
{

using namespace engine;

// Everything that widgets can do, on one screen: worth a look after a change, through `savePng`.
TEST(ScreenTest, StaysTheSameWhileNothingChanges)
{
    Runtime game{{}};
    setLayoutFolder("tests/engine/content/layouts");
    takeReports();
    ASSERT_TRUE(instantiate("order", {}));
    const auto first = game.picture(), second = game.picture();
    EXPECT_TRUE(std::ranges::equal(first->bytes(), second->bytes()));
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

} // namespace
