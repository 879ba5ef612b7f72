#include <gtest/gtest.h>

#include "core/session.h"
#include "engine/runtime.h"

namespace
{

using namespace quillhaven;

struct Basket
{
    std::vector<int> eggs;
};

int farewells = 0;
const SessionEnds basketEnds{{[] { farewells += int(My<Basket>().eggs.size()); }}};

TEST(Session, TakesWhatBelongsToItsPlayerAlong)
{
    for (int run = 0; run < 2; ++run)
    {
        Runtime game({});
        Basket& basket = My<Basket>();
        EXPECT_TRUE(basket.eggs.empty()) << "another run of the game";
        basket.eggs = {1, 2};
        EXPECT_EQ(My<Basket>().eggs.size(), 2);

        farewells = 0;
        EndSession();
        EXPECT_EQ(farewells, 2) << "what ends with it still sees what there was";
        EXPECT_TRUE(My<Basket>().eggs.empty());
        EXPECT_EQ(&basket, &My<Basket>()) << "who holds it may go on";
        basket.eggs = {3};
    }
}

} // namespace
