#include <cstdlib>
#include <filesystem>

#include <gtest/gtest.h>

#include "data/table_loading.h"
#include "server/events/calendar.h"
#include "server/kept_requests.h"
#include "tests/bench/one_turn.h"

namespace
{

// What a test has put into the tables is gone with it, also when others follow in the same process.
class FreshTables : public testing::EmptyTestEventListener
{
    void OnTestEnd(const testing::TestInfo&) override { quillhaven::ClearTables(); }
};

} // namespace

int main(int count, char** words)
{
    // Each process has a temporary folder of its own, so that runs side by side don't meet.
    std::string folder = std::filesystem::temp_directory_path() / "quillhaven-tests-XXXXXX";
    setenv("TMPDIR", mkdtemp(folder.data()), 1);
    quillhaven::startUtcAt(*quillhaven::toInstant({2027, 3, 3, 12})); // each test at noon; some say another time
    quillhaven::areRequestsKept = true;
    quillhaven::holdEvents(false); // whatever the date; tests that are about them say so
    testing::InitGoogleTest(&count, words);
    addBenches();
    testing::UnitTest::GetInstance()->listeners().Append(new FreshTables);
    const int result = RUN_ALL_TESTS();
    std::filesystem::remove_all(folder);
    return result;
}
