#include <cstdlib>
#include <filesystem>
#include <iostream>

#include <gtest/gtest.h>

#include "data/table_loading.h"
#include "engine/bundles.h"
#include "engine/crash_trace.h"
#include "engine/pictures.h"
#include "engine/random.h"
#include "engine/report.h"
#include "server/chance.h"
#include "server/content_server.h"
#include "server/events/calendar.h"
#include "server/kept_requests.h"
#include "tests/bench/one_turn.h"
#include "tests/side_by_side.h"

// The address sanitizer finds as much with less paint on new memory and shorter traces, in two thirds of the time.
extern "C" const char* __asan_default_options()
{
    return "max_malloc_fill_size=0:malloc_context_size=8:quarantine_size_mb=8";
}

namespace
{

// Each test finds the same world, whenever and wherever it runs: it is noon until the test moves the clock, the dice
// fall as they did the last time, no event is on, and what others have reported or put into the tables is gone. With
// other dice:
//
//     LUCK=7 ./test Town
class SameWorld : public testing::EmptyTestEventListener
{
    void OnTestStart(const testing::TestInfo&) override
    {
        using namespace quillhaven;
        const char* const wish = std::getenv("LUCK");
        const int luck = wish ? std::atoi(wish) : 1;
        engine::seedRandom(uint64_t(luck));
        seedChance(unsigned(luck));
        setUtcNow(*toInstant({2027, 3, 3, 12}) + Duration(luck)); // a town that opens throws its dice by the clock
        holdEvents(false);
        engine::takeReports();
    }

    void OnTestEnd(const testing::TestInfo&) override { quillhaven::ClearTables(); }
};

// What nearly all tests begin with: the game's tables and pictures. Where these have faults, each test is to tell them.
void readAhead()
{
    using namespace quillhaven;
    engine::takeReports();
    ContentServer content("content");
    const auto list = content.file("BundleList/AssetListData.json");
    const auto bundle = content.file("Bundle/jsondata_eng.bundle");
    if (const auto tables = bundle ? engine::readBundle(*bundle) : std::nullopt)
        for (AnyTable* table : allTables())
            if (const auto text = tables->find(table->asset()); text != tables->end())
            {
                table->readAhead(text->second);
                if (!engine::takeReports().empty())
                    table->readAhead("");
            }
    engine::Pictures::readAhead("content");
    if (!engine::takeReports().empty())
        engine::Pictures::readAhead("");
}

// In a temporary folder of their own, so that runs side by side don't meet.
int runChosenTests()
{
    const std::filesystem::path outer = std::filesystem::temp_directory_path();
    std::string folder = outer / "quillhaven-tests-XXXXXX";
    setenv("TMPDIR", mkdtemp(folder.data()), 1);
    const int result = RUN_ALL_TESTS();
    std::filesystem::remove_all(folder);
    return result;
}

} // namespace

// `tests` runs all of them side by side, `tests Shop` those with this word in their names, and with --gtest_filter=…
// the chosen ones run one after the other in this process, where a debugger sees them. `tests --latest END 7 guild
// heroes` runs those of these features and commit 7's quarter of the others, as long as they begin before
// that second since 1970.
int main(int count, char** words)
{
    setenv("TZ", "UTC", 1);     // noon is noon
    setenv("no_proxy", "*", 1); // and no proxy is in the way
    quillhaven::areRequestsKept = true;
    engine::traceCrashes("/dev/null"); // a failed test's output says where it was
    testing::InitGoogleTest(&count, words);
    addBenches();
    testing::UnitTest::GetInstance()->listeners().Append(new SameWorld);
    readAhead();
    if (testing::GTEST_FLAG(filter) != "*" || testing::GTEST_FLAG(list_tests))
    {
        const int result = runChosenTests();
        if (testing::UnitTest::GetInstance()->test_to_run_count() > 0)
            return result;
        std::cout << "This build has no such test. ./test NAME builds it." << std::endl;
        return 1;
    }
    const std::string word = count > 1 ? words[1] : "";
    if (word == "--latest" && count > 3)
        return runLatest({words + 4, words + count}, std::stoul(words[3]), std::stol(words[2]), runChosenTests);
    return runSideBySide(word, runChosenTests);
}
