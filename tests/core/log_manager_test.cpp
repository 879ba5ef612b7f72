#include "core/log_manager.h"

#include "engine/files.h"
#include "engine/gui.h"
#include "engine/log.h"
#include "tests/play/player.h"

#include <filesystem>

#include <gtest/gtest.h>

namespace
{

using namespace quillhaven;

class DevelopersLog : public testing::Test
{
protected:
    ~DevelopersLog()
    {
        LogManager::gIsLogWrite = TimeLogManager::gIsWork = false;
        std::filesystem::remove_all(folder);
    }

    const std::string folder = std::filesystem::temp_directory_path() / "developers log";
    Player player{{.playerFolder = folder}};
};

TEST_F(DevelopersLog, WritesNothingForPlayers)
{
    openLog(playerFiles(), "town.log");
    LogManager::Instance()->WriteLog(LogManager::ERROR, "Town", "is gone");
    TimeLogManager::Instance()->TimeLog("Start");
    EXPECT_EQ(readLog(), "");
}

TEST_F(DevelopersLog, WritesWhatHappensIntoThePlayersOwn)
{
    openLog(playerFiles(), "town.log");
    LogManager::gIsLogWrite = TimeLogManager::gIsWork = true;
    const auto log = LogManager::Instance();
    log->WriteLog(LogManager::NORMAL, "Town", "opens");
    using Texts = std::vector<std::string>;
    log->WriteLog(LogManager::WARNING, Texts{"Wheat", "Barn"}, Texts{"is ripe", "is full"});
    log->WriteLog(LogManager::ERROR, Texts(), Texts());
    player.wait(2);
    TimeLogManager::Instance()->TimeLog("FriendHomeStart!");
    const auto lines = playerFiles().lines("town.log");
    const std::string expected[] = {"Normal --- Town : opens", "Warning --- Wheat : is ripe",
                                    "Warning --- Barn : is full", "Warning --- Start!!!! : 2",
                                    "Warning --- FriendHomeStart! : 2"};
    ASSERT_EQ(lines.size(), std::size(expected));
    for (size_t i = 0; i < lines.size(); ++i)
        EXPECT_EQ(lines[i].substr(lines[i].find('Z') + 2, expected[i].size()), expected[i]);
}

TEST_F(DevelopersLog, NamesWhatItsMailLacks)
{
    EXPECT_NE(LogManager::Instance()->SendLogMail("Log", "What happened").find("no mailbox"), std::string::npos);
}

TEST_F(DevelopersLog, LeavesTheScreenWhenThereIsNothingNew)
{
    const auto log = LogManager::Instance();
    log->WriteGUILog("One");
    player.wait(5);
    log->WriteGUILog("Two");
    player.wait(7.9);
    EXPECT_EQ(log->GUILog(), "One\nTwo\n");
    player.wait(0.2);
    EXPECT_EQ(log->GUILog(), "");
}

} // namespace
