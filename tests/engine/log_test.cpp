#include "engine/log.h"

#include <csignal>

#include <gtest/gtest.h>

#include "engine/report.h"
#include "engine/time_values.h"

namespace
{

using namespace engine;

class LogTest : public testing::Test
{
protected:
    LogTest()
    {
        takeReports();
        openLog(folder, "town.log");
    }
    ~LogTest() { std::filesystem::remove_all(path); }

    const std::filesystem::path path = std::filesystem::temp_directory_path() / "a player's log";
    Folder folder{path};
};

TEST_F(LogTest, TellsWhatHappenedAndWhen)
{
    note("The town opens");
    report("The bread is burnt");
    report("The bread is burnt");
    openLog(folder, "town.log"); // in the next run
    note("The town opens again");

    constexpr std::string_view timeForm = "yyyy-MM-dd HH:mm:ss";
    std::vector<std::string> told;
    for (const std::string& line : folder.lines("town.log"))
    {
        EXPECT_TRUE(parseInstant(line.substr(0, timeForm.size()), timeForm)) << line;
        told.push_back(line.substr(timeForm.size()));
    }
    EXPECT_EQ(told, (std::vector<std::string>{"Z The town opens", "Z The bread is burnt", "Z The town opens again"}));
}

TEST_F(LogTest, HearsOfNewFaultsHoweverManyThereWere)
{
    for (int fault = 0; fault <= 2000; ++fault)
        report("Fault ", fault);
    EXPECT_TRUE(readLog().ends_with("Fault 2000\n"));
}

TEST_F(LogTest, StaysSmall)
{
    const std::string line(10'000, 'x');
    for (int i = 0; i < 500; ++i)
        note(line);
    note("The end");
    uintmax_t bytes = 0;
    for (const auto& file : std::filesystem::directory_iterator(path))
        bytes += file.file_size();
    EXPECT_LE(bytes, 2'000'000u);
    EXPECT_TRUE(readLog().ends_with("The end\n"));
}

void BurnBread()
{
    throw std::runtime_error("the oven is too hot");
}

void Bake() noexcept
{
    BurnBread();
}

TEST_F(LogTest, EndsWithTheCallsThatLedToACrash)
{
    EXPECT_EXIT(Bake(), testing::KilledBySignal(SIGABRT), "too hot");
    const std::string log = readLog();
    EXPECT_NE(log.find("the oven is too hot"), log.npos) << log;
    EXPECT_NE(log.find("log_test.cpp:"), log.npos) << log;
    EXPECT_NE(log.find("BurnBread"), log.npos) << log;
}

} // namespace
