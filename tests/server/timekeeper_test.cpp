#include "server/timekeeper.h"

#include <optional>

#include <gtest/gtest.h>

namespace
{

using namespace quillhaven;

// The machine's clock shows something else; the game's is that far ahead of it, or not at all.
class TimekeeperTest : public testing::Test
{
protected:
    ~TimekeeperTest()
    {
        startUtcAt(machineStart);
        std::filesystem::remove_all(folder);
    }

    void setMachine(Duration change) { startUtcAt(utcNow() + change); }

    void startAgain(Duration change = {}) // the server's process has ended: what it had set is gone
    {
        keeper.reset();
        startUtcAt(machineStart + change);
        keeper.emplace(folder);
    }

    static bool isAbout(Instant time)
    {
        constexpr auto slowMachine = 30s;
        return utcNow() >= time - 1s && utcNow() < time + slowMachine;
    }

    const std::filesystem::path folder = std::filesystem::temp_directory_path() / "timekeeper";
    const Instant machineStart = utcNow();
    std::optional<Timekeeper> keeper{folder};
};

TEST_F(TimekeeperTest, GoesOnWhenTheClockIsSetBackMeanwhile)
{
    setMachine(-1h);
    keeper->look();
    EXPECT_TRUE(isAbout(machineStart));
}

TEST_F(TimekeeperTest, GoesOnWhenTheClockWasSetBackBetweenTwoStarts)
{
    for (const auto back : {1h, 24h, 365 * 24h})
    {
        std::filesystem::remove_all(folder);
        startAgain();
        startAgain(-back);
        EXPECT_TRUE(isAbout(machineStart)) << toText(utcNow());
        startAgain(-back + 10min);
        EXPECT_TRUE(isAbout(machineStart + 10min)) << toText(utcNow()) << ": bread is baked while nobody plays";
    }
}

TEST_F(TimekeeperTest, FollowsTheClockAgainOnceItHasCaughtUp)
{
    startAgain(-24h);
    setMachine(24h + 1min); // it was wrong only until the machine had asked somebody
    keeper->look();
    EXPECT_TRUE(isAbout(machineStart + 1min)) << toText(utcNow());
    startAgain(2h);
    EXPECT_TRUE(isAbout(machineStart + 2h)) << toText(utcNow());
}

} // namespace
