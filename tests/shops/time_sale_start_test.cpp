#include "shops/time_sale_start.h"

#include <gtest/gtest.h>

namespace
{

using namespace quillhaven;

constexpr int tools = 7, deeds = 4;

struct Case
{
    const char* name;
    int state, end, again, realAgain;      // of the last sale, in seconds from now
    std::vector<std::array<int, 3>> known; // package, again, bought
    bool mayStart;
};

TEST(TimeSaleStart, WaitsForTheLastOneAndItsPause)
{
    const Instant now = *parseInstant("260601120000");
    const Case cases[] = {
        {"the first one", 0, -99, -99, -99, {}, true},
        {"one runs", 1, 60, 90, -1, {}, false},
        {"its last second", 1, 1, 90, -1, {}, false},
        {"over, but nobody has noticed", 1, 0, -1, -1, {}, true},
        {"the pause", 0, -60, 30, 30, {}, false},
        {"the pause after a purchase", 0, -60, -1, 30, {{tools, -1, 1}}, false},
        {"the same again", 0, -99, -1, -1, {{tools, -1, 0}}, true},
        {"the same too early", 0, -99, -1, -1, {{tools, 40, 0}}, false},
        {"another one has its pause", 0, -99, -1, -1, {{deeds, 40, 0}}, true},
        {"bought already", 0, -99, 30, -1, {{deeds, 40, 0}, {tools, 40, 1}}, false},
        {"not bought", 0, -99, 30, -1, {{tools, 40, 0}}, true},
    };
    for (const Case& one : cases)
    {
        const auto at = [now](int seconds) { return now + Duration::ofSeconds(seconds); };
        const s_TimeSaleTimeCheck last{._index = deeds,
                                       ._state = one.state,
                                       .timesale_endTime = at(one.end),
                                       .timesale_againTime = at(one.again),
                                       .timesale_realAgainTime = at(one.realAgain)};
        std::vector<s_TimeSaleTimeCheck> known;
        for (const auto& [package, again, bought] : one.known)
            known.push_back({._index = package, .timesale_againTime = at(again), ._isBuy = bought});
        EXPECT_EQ(MayTimeSaleStart(tools, last, known, now), one.mayStart) << one.name;
    }
}

} // namespace
