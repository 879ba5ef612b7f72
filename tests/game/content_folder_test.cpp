/*
 * Builds a small tree of folders and asks FindContent from several starting folders and program
 * paths. A content folder under the starting folder wins, then one found on the way up from the
 * program, and otherwise there is no result.
 */
#include "game/content_folder.h"

#include <fstream>

#include <gtest/gtest.h>

namespace
{

namespace fs = std::filesystem;

TEST(FindContent, LooksWhereTheGameWasStartedThenBesideTheProgramAndAbove)
{
    const fs::path top = fs::temp_directory_path() / "folders";
    for (const char* place : {"game/build/dev", "town/content", "game/content", "elsewhere"})
        fs::create_directories(top / place);
    for (const char* place : {"town", "game"})
        std::ofstream(top / place / "content/settings.json") << "{}";

    const fs::path built = top / "game/build/dev/quillhaven", alone = top / "elsewhere/quillhaven";
    EXPECT_EQ(quillhaven::FindContent(top / "town", built), top / "town/content");
    // From game/build/dev the search has to climb two folders to game.
    EXPECT_EQ(quillhaven::FindContent(top / "elsewhere", built), top / "game/content");
    EXPECT_EQ(quillhaven::FindContent(top / "elsewhere", alone), std::nullopt);
    fs::remove_all(top);
}

} // namespace
