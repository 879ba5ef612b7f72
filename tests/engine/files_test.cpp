#include <gtest/gtest.h>

#include "engine/files.h"

#include <fstream>

#include "engine/preferences.h"
#include "engine/report.h"
#include "engine/runtime.h"

namespace
{

using namespace engine;
using namespace std::string_literals;
namespace fs = std::filesystem;

struct Files : testing::Test
{
    Files()
    {
        std::string name = fs::temp_directory_path() / "files-XXXXXX";
        top = mkdtemp(name.data());
        folder = Folder(top / "player");
        takeReports();
    }
    ~Files() { fs::remove_all(top); }

    fs::path top;
    Folder folder{""};
};

TEST_F(Files, AreReadAsWritten)
{
    const std::string bytes("one\r\n\ntwo\0", 10);
    EXPECT_FALSE(folder.read("log"));
    EXPECT_TRUE(folder.write("log", "a longer text than the next"));
    EXPECT_TRUE(folder.write("log", bytes));
    EXPECT_TRUE(folder.write("empty", ""));
    EXPECT_EQ(folder.read("log"), bytes);
    EXPECT_EQ(folder.read("empty"), "");
    EXPECT_EQ(folder.lines("log"), (std::vector<std::string>{"one", "", std::string("two\0", 4)}));
    EXPECT_TRUE(folder.remove("log"));
    EXPECT_FALSE(folder.exists("log"));
    EXPECT_TRUE(folder.remove("log"));
    EXPECT_TRUE(folder.lines("log").empty());
}

TEST_F(Files, OfAnApplicationLieWhereTheUserKeepsData)
{
    setenv("HOME", "/home/mina", 0);
    setenv("XDG_DATA_HOME", "/data", 1);
    EXPECT_EQ(userDataFolder("farm"), "/data/farm");
    for (const auto* unusable : {"", "data"})
    {
        setenv("XDG_DATA_HOME", unusable, 1);
        EXPECT_EQ(userDataFolder("farm"), fs::path(getenv("HOME")) / ".local/share/farm");
    }
    unsetenv("XDG_DATA_HOME");
}

TEST_F(Files, AreForTheOwnerOnly)
{
    folder.write("account", "key");
    EXPECT_EQ(fs::status(top / "player").permissions(), fs::perms::owner_all);
    EXPECT_EQ(fs::status(top / "player/account").permissions(), fs::perms::owner_read | fs::perms::owner_write);
}

// Root has put back a copy, or has played once.
TEST_F(Files, AreReadableForThePlayerOrStayAsTheyAre)
{
    const uid_t user = getuid(), player = user ? user : 65534; // root reads all
    fs::create_directory(top / "player");
    for (const fs::path& place : {top.parent_path(), top, top / "player"})
        if (chown(place.c_str(), player, gid_t(-1)) != 0)
            GTEST_SKIP() << "nobody else is known in this container";
    fs::create_symlink(top / "roots", top / "player/device_id.partial");
    folder.write("device_id", "key");
    EXPECT_FALSE(fs::exists(top / "roots")) << "or whoever sets such a link is given what is root's";

    ASSERT_EQ(seteuid(player), 0);
    if (eaccess(top.c_str(), X_OK) != 0)
    {
        ASSERT_EQ(seteuid(user), 0);
        GTEST_SKIP() << "nobody else may enter " << top;
    }
    EXPECT_EQ(folder.read("device_id"), "key");
    fs::permissions(top / "player/device_id", fs::perms::none);
    EXPECT_FALSE(folder.write("device_id", "another"));
    fs::permissions(top / "player/device_id", fs::perms::owner_read);
    EXPECT_EQ(folder.read("device_id"), "key");
    ASSERT_EQ(seteuid(user), 0);
}

TEST_F(Files, NoNameLeadsOutOfTheFolder)
{
    std::ofstream(top / "secret") << "key";
    folder.write("own", "");
    for (const std::string& name : {"../secret"s, (top / "secret").string(), "x/../../secret"s, ".."s, ""s, "./"s})
    {
        takeReports();
        EXPECT_FALSE(folder.read(name)) << name;
        EXPECT_FALSE(folder.write(name, "changed")) << name;
        EXPECT_FALSE(folder.remove(name)) << name;
        EXPECT_FALSE(takeReports().empty()) << name;
    }
    EXPECT_TRUE(fs::exists(top / "secret"));
}

TEST_F(Files, AFailedWriteIsReportedAndLeavesNothing)
{
    fs::create_directories(top / "player/taken");
    EXPECT_FALSE(folder.write("taken", "text"));
    EXPECT_EQ(takeReports().size(), 1);
    EXPECT_FALSE(folder.exists("taken.partial"));
    EXPECT_FALSE(folder.read("taken"));
}

TEST_F(Files, PreferencesOutliveTheGame)
{
    {
        Preferences preferences(folder);
        EXPECT_EQ(preferences.number("BGMMute", 7), 7);
        preferences.set("BGMMute", 0);
        preferences.set("Session_Key", "가\xff");
        preferences.set("gone", 1);
        preferences.save();
        preferences.erase("gone");
    }
    const Preferences preferences(folder);
    EXPECT_EQ(preferences.number("BGMMute", 7), 0);
    EXPECT_EQ(preferences.text("Session_Key"), "가\uFFFD");
    EXPECT_EQ(preferences.text("BGMMute", "none"), "none");
    EXPECT_FALSE(preferences.has("gone"));
}

TEST_F(Files, EveryFrameKeepsThePreferencesThatItChanged)
{
    Runtime game{{.playerFolder = top / "player"}};
    preferences().set("BGMMute", 1);
    game.frame(0.1);
    EXPECT_EQ(Preferences(folder).number("BGMMute"), 1);
}

TEST_F(Files, PreferencesWaitForRoomOnTheDisk)
{
    const fs::path inTheWay = top / "player/preferences.json";
    fs::create_directories(inTheWay);
    {
        Preferences preferences(folder);
        preferences.set("BGMMute", 1);
        preferences.save();
        fs::remove(inTheWay);
    }
    EXPECT_EQ(Preferences(folder).number("BGMMute"), 1);
}

TEST_F(Files, DamagedPreferencesAreReportedAndStartEmpty)
{
    for (const auto* damaged : {"{\"a\": 1", "[1]", "", "{\"a\": {}}"})
    {
        folder.write("preferences.json", damaged);
        takeReports();
        Preferences preferences(folder);
        EXPECT_FALSE(preferences.has("a"));
        const auto reports = takeReports();
        ASSERT_EQ(reports.size(), 1) << damaged;
        EXPECT_NE(reports[0].find("preferences.json"), std::string::npos);
    }
}

} // namespace
