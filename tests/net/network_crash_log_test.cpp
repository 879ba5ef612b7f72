#include <gtest/gtest.h>

#include <filesystem>

#include "engine/runtime.h"
#include "engine/time_values.h"
#include "net/app_client_manager.h"
#include "net/db_send_manager.h"
#include "net/envelope.h"
#include "net/network_crash_log_manager.h"
#include "tests/engine/test_server.h"

namespace
{

using namespace quillhaven;
namespace fs = std::filesystem;

struct NetworkCrashLog : testing::Test
{
    NetworkCrashLog()
    {
        server.Post("/ad.php", [this](const httplib::Request& request, httplib::Response&) {
            received = parseAnswer(*openRequest(request.get_param_value("q"), "pass"), "request");
        });
        AppClientManager::Instance()->serverUrl = "http://" + server.start() + "/";
        DBSendManager::Instance()->pd = "pass";
        log->showNetworkCrash = true;
        setUtcNow(*parseInstant("261224180000"));
    }
    ~NetworkCrashLog() { fs::remove_all(folder); }

    // Error, Msg and OtherLog, after the mode that failed.
    std::vector<std::string> uploaded()
    {
        while (http().busy())
            http().poll();
        const Answer record = parseAnswer(received["data"][2].AsText(), "record");
        return {received["data"][1].AsText(), record["Error"].AsText(), record["Msg"].AsText(),
                record["OtherLog"].AsText()};
    }

    fs::path folder = fs::temp_directory_path() / "crash-log";
    Runtime game{{.playerFolder = folder}};
    Ref<NetworkCrashLogManager> log = NetworkCrashLogManager::Instance();
    Answer received;
    TestServer<> server;
};

TEST_F(NetworkCrashLog, TellsTheServerAtOnceWhatFailed)
{
    for (int id = 1; id <= 8; ++id)
        log->AddMsg(id, "mode" + std::to_string(id));
    log->SendCrash(NetworkCrashLogManager::ReturnCodeErr, "", 3, 5);
    EXPECT_EQ(uploaded(), (std::vector<std::string>{"mode3", "ReturnCodeErr", "return_code : 5, msgAmount : 8",
                                                    "mode1, mode2, mode4, mode5, mode6"}));
    log->SendCrash(NetworkCrashLogManager::CallbackParseErr, "mode : what", 99);
    EXPECT_EQ(uploaded(), (std::vector<std::string>{"NULL", "CallbackParseErr", "mode : what, msgAmount : 0", ""}));
}

TEST_F(NetworkCrashLog, KeepsAFailureOfTheNetworkForTheNextSignIn)
{
    log->AddMsg(1, "map");
    log->AddMsg(2, "farea");
    DBSendManager::Instance()->isNetworkError = true;
    log->SendCrash(NetworkCrashLogManager::UnstableNetwork, "Couldn't connect,\nat all");
    EXPECT_EQ(playerFiles().read("Error_Log.txt"),
              "2026-12-24 18:00:00,map,UnstableNetwork,Couldn't connect  at all,msgAmount : 2\n"
              "2026-12-24 18:00:00,farea\n");

    DBSendManager::Instance()->isNetworkError = false;
    log->LoadAndSendCrashLog();
    EXPECT_EQ(uploaded(),
              (std::vector<std::string>{"map", "UnstableNetwork",
                                        "Couldn't connect  at all, msgAmount : 2, 2026-12-24 18:00:00", "farea"}));
    EXPECT_FALSE(playerFiles().exists("Error_Log.txt"));
}

TEST_F(NetworkCrashLog, IsSilentUnlessTheServerAsks)
{
    log->showNetworkCrash = false;
    log->AddMsg(1, "map");
    DBSendManager::Instance()->isNetworkError = true;
    log->SendCrash(NetworkCrashLogManager::TimeOut_AppSelf, "");
    EXPECT_FALSE(playerFiles().exists("Error_Log.txt"));
}

} // namespace
