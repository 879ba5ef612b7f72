#include <cstdlib>
#include <filesystem>

#include <gtest/gtest.h>

#include "server/events/calendar.h"
#include "server/kept_requests.h"

int main(int count, char** words)
{
    // Each process has a temporary folder of its own, so that runs side by side don't meet.
    std::string folder = std::filesystem::temp_directory_path() / "quillhaven-tests-XXXXXX";
    setenv("TMPDIR", mkdtemp(folder.data()), 1);
    quillhaven::startUtcAt(*quillhaven::toInstant({2027, 3, 3, 12})); // each test at noon; some say another time
    quillhaven::areRequestsKept = true;
    quillhaven::holdEvents(false); // whatever the date; tests that are about them say so
    testing::InitGoogleTest(&count, words);
    const int result = RUN_ALL_TESTS();
    std::filesystem::remove_all(folder);
    return result;
}
