#include "core/next_question.h"

#include <gtest/gtest.h>

#include "engine/runtime.h"

namespace
{

using namespace quillhaven;

TEST(NextQuestion, LeavesAtOnceAndThenEverMoreSeldom)
{
    Runtime game({});
    NextQuestion question;
    for (const Instant moment : {Instant(), Instant{1}, Instant{2}})
    {
        const double first = Time::clock;
        std::vector<double> left;
        for (int second = 0; second < 200; ++second, game.frame(1))
            if (question.MayLeave(moment))
                left.push_back(Time::clock - first);
        EXPECT_EQ(left, (std::vector<double>{0, 2, 6, 14, 30, 62, 122, 182})) << moment.ticks;
    }
}

} // namespace
