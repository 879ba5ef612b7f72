/*
 * Sets a made-up machine's clock back and forth, restarts it, and checks which hour the game's
 * clock shows. pass() lets time go by for the machine and the game alike, while setClock() changes
 * just what the machine shows and lets the keeper look. startAgain() replaces the keeper, so the
 * new one has to work from the folder and the machine's state.
 */
#include "server/timekeeper.h"

#include <cmath>
#include <optional>

#include <gtest/gtest.h>

#include "engine/report.h"

namespace
{

using namespace quillhaven;

class TimekeeperTest : public testing::Test
{
protected:
    TimekeeperTest() { keeper->look(machine); }
    ~TimekeeperTest() { std::filesystem::remove_all(folder); }

    void pass(Duration time)
    {
        // The keeper isn't told of this. It finds out at its next look or when it is built again.
        machine.clock += time;
        machine.running += time;
        startUtcAt(utcNow() + time);
    }

    void setClock(Duration change)
    {
        machine.clock += change;
        keeper->look(machine);
    }

    void startAgain() // the server's process has ended: what it had set is gone
    {
        // Without this the old process's time would live on in the test and hide what the new
        // keeper fails to restore.
        startUtcAt(machine.clock);
        keeper.emplace(folder, machine);
        keeper->look(machine);
    }

    void restartMachine()
    {
        // A short running time and another text mark a new start of the machine. startAgain()
        // alone leaves both as they were.
        machine.running = 1min;
        machine.start += " and another";
        startAgain();
    }

    // By the game's clock, whatever the machine's shows
    int hoursSinceStart() const { return int(std::lround((utcNow() - start).totalSeconds() / 3600)); }

    const std::filesystem::path folder = std::filesystem::temp_directory_path() / "timekeeper";
    const Instant start = utcNow();
    // Begins at the game's own time, so hours count from 0. The keeper below is built from folder
    // and machine, which must come before it.
    MachineTime machine{start, 24h, "the first"};
    std::optional<Timekeeper> keeper{std::in_place, folder, machine};
};

TEST_F(TimekeeperTest, GoesOnWhileTheClockIsSetBackAndForth)
{
    pass(1h);
    setClock(3h);
    setClock(-3h); // from now on, the game is ahead
    // After 1h and a jump of 3h the game is at 4, and stays there when the clock returns to 1.
    // Each round lets two hours pass, one with the process running on and one between two
    // processes.
    for (int hour = 4; hour < 24; hour += 2)
    {
        setClock(-5h);
        EXPECT_EQ(hoursSinceStart(), hour);
        pass(1h);
        setClock(5h);
        EXPECT_EQ(hoursSinceStart(), hour + 1);

        machine.clock -= 5h;
        startAgain();
        EXPECT_EQ(hoursSinceStart(), hour + 1);
        pass(1h);
        machine.clock += 5h;
        startAgain();
        EXPECT_EQ(hoursSinceStart(), hour + 2);
    }
}

TEST_F(TimekeeperTest, BakesBreadWhileNobodyPlays)
{
    for (const auto back : {24h, 365 * 24h})
    {
        machine.clock = start - back;
        startAgain();
        const int before = hoursSinceStart();
        pass(10h);
        startAgain();
        EXPECT_EQ(hoursSinceStart(), before + 10);
        pass(10h);
        // Running time begins anew here, so the ten hours can be told only from the clock.
        restartMachine();
        EXPECT_EQ(hoursSinceStart(), before + 20);
    }
}

TEST_F(TimekeeperTest, FollowsTheClockAgainOnceItIsLater)
{
    setClock(-40 * 365 * 24h); // its battery is empty
    restartMachine();
    EXPECT_EQ(hoursSinceStart(), 0);
    pass(1h);
    setClock(40 * 365 * 24h); // it has asked somebody
    EXPECT_EQ(hoursSinceStart(), 1);

    setClock(3h);
    setClock(-3h);
    EXPECT_EQ(hoursSinceStart(), 4) << "it never goes back";
    // The clock shows 1 while the game was last seen at 4. Four hours later it shows 5, which is
    // later than 4, so the new process follows it.
    pass(4h);
    startAgain();
    EXPECT_EQ(hoursSinceStart(), 5);
}

TEST_F(TimekeeperTest, AClockThatIsSetByHandAfterEachStartBringsNothingAlong)
{
    setClock(3h); // a mistake
    // The counter hides the member of the same name, hence this->start. Two restarts a round,
    // before and after the clock is corrected, must add nothing to the 3 hours.
    for (int start = 0; start < 3; ++start)
    {
        machine.clock = this->start - 26 * 365 * 24h; // its battery is empty
        restartMachine();
        setClock(this->start - machine.clock);
        restartMachine();
        EXPECT_EQ(hoursSinceStart(), 3);
    }
}

TEST_F(TimekeeperTest, StartsWhateverItsFileSays)
{
    for (const char* text :
         {"", "[]", "7", "{\"latest\": 7, \"start\": []}", "{\"latest\": {}, \"ahead\": \"an hour\"}"})
    {
        // The machine's clock still shows the start, so a file that is of no use must leave the
        // game at 0.
        Folder(folder).write("clock.json", text);
        startAgain();
        EXPECT_EQ(hoursSinceStart(), 0) << text;
    }
}

TEST_F(TimekeeperTest, GoesOnFromWhatAnEarlierGameHasWritten)
{
    // 10800 seconds are the same three hours by which latest is past the machine's clock. They
    // mustn't be added twice.
    Folder(folder).write("clock.json", "{\"latest\": \"" + toText(start + 3h) + "\", \"ahead\": 10800}");
    startAgain();
    EXPECT_EQ(hoursSinceStart(), 3) << "and not another day";
}

} // namespace
