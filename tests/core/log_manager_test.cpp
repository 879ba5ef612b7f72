#include "core/log_manager.h"

#include "engine/files.h"
#include "engine/gui.h"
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
    LogManager::Instance()->WriteLog(LogManager::ERROR, "Town", "is gone");
    TimeLogManager::Instance()->TimeLog("Start");
    EXPECT_FALSE(playerFiles().exists("LogList.txt"));
}

TEST_F(DevelopersLog, BeginsAnewInEachRun)
{
    playerFiles().write("LogList.txt", "of yesterday");
    LogManager::gIsLogWrite = TimeLogManager::gIsWork = true;
    const auto log = LogManager::Instance();
    const auto text = [] { return playerFiles().read("LogList.txt").value_or(""); };
    log->WriteLog(LogManager::NORMAL, "Town", "opens");
    using Texts = std::vector<std::string>;
    log->WriteLog(LogManager::WARNING, Texts{"Wheat", "Barn"}, Texts{"is ripe", "is full"});
    log->WriteLog(LogManager::ERROR, Texts(), Texts());
    EXPECT_EQ(text(), "\n\nNormal --- Town : opens"
                      "\n\nWarning --- Wheat : is ripe"
                      "\nWarning --- Barn : is full");
    player.wait(2);
    TimeLogManager::Instance()->TimeLog("FriendHomeStart!");
    EXPECT_NE(text().find("\n\nWarning --- FriendHomeStart! : 2"), std::string::npos) << text();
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
