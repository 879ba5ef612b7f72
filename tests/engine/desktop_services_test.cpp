/*
 * Tries what useDesktop puts into Services on real files and with a real child process: saving
 * pictures to an album, calling the player at a due time, and writing events to the log. The tests
 * steer the surroundings through environment variables, a clock they set themselves and folders
 * under the temporary one, which they remove at the end.
 */
#include "engine/desktop_services.h"

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <thread>

#include <gtest/gtest.h>

#include "engine/json.h"
#include "engine/log.h"
#include "engine/report.h"
#include "engine/time_values.h"

namespace
{

namespace fs = std::filesystem;

TEST(DesktopServices, KeepPicturesAmongThePlayersOwn)
{
    const fs::path folder = fs::temp_directory_path() / "own pictures";
    setenv("XDG_PICTURES_DIR", folder.c_str(), 1);
    const fs::path picture = fs::temp_directory_path() / "town.png";
    std::ofstream(picture) << "a town";

    engine::Services services;
    engine::useDesktop(services);
    int kept = 0, lost = 0;
    const auto count = [&](bool saved) { ++(saved ? kept : lost); };
    services.gallery->save(picture, "Quillhaven", count);
    services.gallery->save(picture, "Quillhaven", count); // once more
    // Counted right after the calls, so save must have called back before it returns.
    EXPECT_EQ(kept, 2);
    const std::string inAlbum = folder / "Quillhaven/town.png";
    EXPECT_TRUE(fs::exists(inAlbum));
    const auto rights = [](const fs::path& path) { return fs::status(path).permissions(); };
    EXPECT_EQ(rights(inAlbum), rights(picture)) << "whoever may look at the player's pictures sees it";
    EXPECT_EQ(rights(folder / "Quillhaven"), rights(folder));
    std::ofstream(folder / "letter.txt") << "no picture";
    // The letter lies beside the album and is not listed, and the second save has left no second
    // file.
    EXPECT_EQ(services.gallery->pictures("Quillhaven"), std::vector{inAlbum});

    // With its source gone a save must call back with false and leave one report.
    fs::remove(picture);
    services.gallery->save(picture, "Quillhaven", count);
    EXPECT_EQ(lost, 1);
    EXPECT_EQ(engine::takeReports().size(), 1u);
    fs::remove_all(folder);
    unsetenv("XDG_PICTURES_DIR");
}

// A stand-in for the desktop's own program writes down what it was given.
TEST(DesktopServices, CallThePlayerWhenTheTimeHasCome)
{
    const fs::path folder = fs::temp_directory_path() / "caller", caller = folder / "notify-send";
    fs::remove_all(folder);
    fs::create_directories(folder);
    // The script writes its arguments to a draft and renames it only when complete, so the loop
    // below cannot read half a file. The fourth argument, the message, becomes part of the name.
    std::ofstream(caller) << "#!/bin/sh\ncd '" << folder.string() << "'\n"
                          << "printf '%s|' \"$@\" > draft\nmv draft \"told $4\"\n";
    fs::permissions(caller, fs::perms::owner_all);
    const std::string path = std::getenv("PATH");
    setenv("PATH", (folder.string() + ":" + path).c_str(), 1);

    engine::Services services;
    engine::useDesktop(services);
    const engine::Instant now = engine::utcNow();
    const auto pollAfter = [&](int seconds) {
        engine::setUtcNow(now + std::chrono::seconds(seconds));
        services.notifications->poll();
    };
    // Sets the clock before anything is scheduled, so that the delays count from the same moment
    // as the later polls.
    pollAfter(0);
    services.notifications->schedule(
        {.id = 1, .delay = 60, .title = "Town", .message = "$(reboot); ripe!", .group = "Game"});
    services.notifications->schedule({.id = 2, .delay = 50, .title = "Town", .message = "too early"});
    // The same id replaces the earlier message, which would otherwise be due at 50 and go out in
    // the poll at 59.
    services.notifications->schedule({.id = 2, .delay = 90, .title = "Town", .message = "late"});
    pollAfter(59);
    pollAfter(60);
    const fs::path told = folder / "told $(reboot); ripe!";
    for (int tries = 0; tries < 500 && !fs::exists(told); tries++)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    std::string given;
    std::getline(std::ifstream(told), given);
    // The signs that a shell would act on arrive unchanged, and "--" keeps a title that starts
    // with a dash from being taken for an option.
    EXPECT_EQ(given, "--app-name=Game|--|Town|$(reboot); ripe!|");
    services.notifications->cancelAll(); // the player is back
    pollAfter(100);
    EXPECT_FALSE(fs::exists(folder / "told too early"));

    setenv("PATH", path.c_str(), 1);
    fs::remove_all(folder);
}

TEST(DesktopServices, KeepEventsForThePlayerToRead)
{
    const fs::path folder = fs::temp_directory_path() / "events of a player";
    engine::Services services;
    engine::useDesktop(services);
    engine::openLog(engine::Folder(folder), "town.log");
    for (const int level : {7, 8})
        services.analytics->send("USER_LEVEL_UP", 0, {{"User_Level", level}});
    const auto lines = engine::Folder(folder).lines("town.log");
    ASSERT_EQ(lines.size(), 2u);
    // Each line begins with a time that differs from run to run, so only its end is compared.
    EXPECT_TRUE(lines[0].ends_with(R"(Z USER_LEVEL_UP {"User_Level":7})")) << lines[0];
    EXPECT_TRUE(lines[1].ends_with(R"(Z USER_LEVEL_UP {"User_Level":8})")) << lines[1];
    fs::remove_all(folder);
}

} // namespace
