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
        int seconds = 0;
        const auto count = [](int& passed) -> Sequence {
            for (;; ++passed)
                co_await nextFrame();
        };
        WithSession().start(count(seconds));
        game.frame(1);
        EndSession();
        game.frame(1);
        EXPECT_EQ(seconds, 1) << "what went on with it has ended";
        EXPECT_EQ(farewells, 2) << "what ends with it still sees what there was";
        EXPECT_TRUE(My<Basket>().eggs.empty());
        EXPECT_EQ(&basket, &My<Basket>()) << "who holds it may go on";
        basket.eggs = {3};
    }
}

} // namespace
