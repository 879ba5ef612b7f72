#include "net/server_clock_requests.h"

#include "core/game_time_manager.h"
#include "engine/runtime.h"
#include "tests/play/in_town.h"

namespace
{

using namespace quillhaven;

TEST(ServerClock, IsFollowedAsExactlyAsItTellsTheTime)
{
    const Instant noon = *toInstant({2027, 3, 3, 12});
    setUtcNow(noon);
    Runtime game({});
    const auto clock = GameTimeManager::Instance();
    const struct
    {
        const char *time, *milliseconds;
        std::chrono::milliseconds before, after; // how far the game's clock is past noon
        std::chrono::seconds onItsWay = 0s;
    } cases[] = {
        {"\"270303120000\"", "null", 400ms, 400ms}, // it may be right
        {"\"270303120000\"", "null", -2s, 0s},
        {"\"270303120000\"", "null", 1h, 1s},
        {"\"270303120000\"", "700", 400ms, 700ms},
        {"\"270303120000\"", "700", 1h, 701ms},
        {"\"270303120000\"", "700", 3s, 3s, 4s}, // when the answer was slow
        {"\"270303120000\"", "700", -3s, 700ms, 4s},
        {"\"\"", "null", 1h, 1h},
        {"null", "null", 1h, 1h},
    };
    for (const auto& [time, milliseconds, before, after, onItsWay] : cases)
    {
        clock->g_ServerTime = noon + before;
        TakeServerTime(parseAnswer(time, "test"), parseAnswer(milliseconds, "test"), onItsWay);
        EXPECT_EQ((clock->g_ServerTime - noon).totalSeconds(), Duration(after).totalSeconds())
            << time << ' ' << milliseconds;
    }
    EXPECT_FALSE(clock->firstTimeLoad);
    DBCallBack_Get_Server_Info(parseAnswer(R"({"data": []})", "test"));
    EXPECT_TRUE(clock->firstTimeLoad) << "the start goes on";
}

TEST(ServerClock, RunsOnWhenTheDevicesIsSetBack)
{
    const Instant noon = *toInstant({2027, 3, 3, 12});
    setUtcNow(noon);
    Runtime game({});
    const auto clock = GameTimeManager::Instance();
    for (const Instant device : {noon + 1s, noon - 1h, noon - 1h + 1s})
    {
        setUtcNow(device);
        clock->on_physics();
    }
    EXPECT_EQ((clock->g_ServerTime - noon).wholeSeconds(), 2);
}

using ServerClockInTown = InTown;

TEST_F(ServerClockInTown, IsAskedAsSoonAsTheMachinesIsSetAhead)
{
    for (const int hours : {0, 12, 0, -12})
    {
        server.takeReceived();
        startUtcAt(utcNow() - std::chrono::hours(hours)); // the machine's is that much later than before
        player->wait(3);
        EXPECT_EQ(asked("svrinfo"), hours > 0) << hours;
    }
}

} // namespace
