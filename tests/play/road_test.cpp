// From the logo into the town, against the local server.
#include "core/start_game.h"

#include <chrono>
#include <filesystem>

#include "core/field_load_manager.h"
#include "core/game_time_manager.h"
#include "core/state_manager.h"
#include "core/ui_panel_loading.h"
#include "engine/report.h"
#include "net/app_client_manager.h"
#include "net/db_send_manager.h"
#include "server/local_server.h"
#include "tests/play/player.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

bool isTownPlayed()
{
    return StateManager::Instance()->GetLevel_2_State() == L2_PLAY_FIELD_GAME;
}

struct Road : testing::Test
{
    Road() { takeReports(); }
    ~Road() { std::filesystem::remove_all(folder); }

    // From the logo on, with what this device remembers.
    std::unique_ptr<Player> begin()
    {
        RuntimeSettings settings = gameSettings();
        settings.playerFolder = folder;
        auto player = std::make_unique<Player>(settings);
        startGame();
        AppClientManager::Instance()->servers[100] = {server.address(), server.contentAddress()};
        player->waitUntil([] { return world().activeScene() == START_SCENE; });
        return player;
    }

    const std::string folder = std::filesystem::temp_directory_path() / ("road-" + std::to_string(getpid()));
    LocalServer server{"content"};
};

// Back from the game, the title waits for a touch.
void playOn(Player& player)
{
    const auto readyPanel = [] {
        const auto panel = world().find("panelGameReady");
        return panel && panel->position().y == 0;
    };
    player.waitUntil([&] { return isTownPlayed() || readyPanel(); }, 60, "the town or the title");
    if (!isTownPlayed())
        player.tap("panelGameReady");
    player.waitUntil(isTownPlayed, 60, "the town");
}

TEST_F(Road, LeadsANewPlayerIntoTheTownAndFindsThemAgain)
{
    const auto start = std::chrono::steady_clock::now();
    auto player = begin();
    player->waitUntil(isTownPlayed, 60, "the town");
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
    EXPECT_EQ(StateManager::Instance()->game_Load_Stage, LOAD_DATA_END);
    EXPECT_LT(std::chrono::steady_clock::now() - start, 5s) << "beside the waits that the game itself asks for";
    const auto sound = HVSoundManager::Instance();
    EXPECT_TRUE(sound->IsBGMPlaying());
    EXPECT_EQ(sound->GetBgmAudioSource().clip, sound->GetDefultBgm()) << "no longer that of the title";
    const int64_t guid = UserDataManager::Instance()->UserGuid();
    EXPECT_GT(guid, 0);

    player.reset();
    player = begin();
    player->waitUntil(isTownPlayed, 60, "the town");
    EXPECT_EQ(UserDataManager::Instance()->UserGuid(), guid);
}

TEST_F(Road, SurvivesWhatNetworksDo)
{
    enum Way
    {
        GoesOn, // once all is well again
        Quits,
    };
    const struct
    {
        const char* target;
        Fault fault;
        const char *message, *button;
        Way way;
    } cases[] = {
        {"gameinfo_1.json", serverError, "try again later.", "OK", GoesOn},
        {"gameinfo_1.json", signInPage, "try again later.", "OK", GoesOn},
        {"gameinfo_1.json", halfBody, "try again later.", "OK", GoesOn},
        {"gameinfo_1.json", garbage, "try again later.", "OK", GoesOn},
        {"gameinfo_1.json", noSuchFile, "try again later...", "OK", GoesOn},
        {"gameinfo_1.json", maintenance, "", "cancelBtn", Quits},
        {"gameinfo_1.json", forcedUpdate, "", "cancelBtn", Quits},
        {"social", serverError, "Returning to the Start Menu", "OK", GoesOn},
        {"social", silence, "Exceeded server response time.\n try again later.....", "OK", Quits},
        {"svrinfo", returnCode(3), "Please try again later [3]", "OK", Quits},
        {"AssetListData.json", garbage, "try again later.", "OK", GoesOn},
        {"jsondata_eng.bundle", halfBody, "try again later.", "OK", GoesOn},
        {"newsid", halfBody, "Returning to the Start Menu", "OK", GoesOn},
        {"uinfo", silence, "Exceeded server response time.\n Restarting game.....", "OK", GoesOn},
        {"uinfo", garbage, "try again later", "OK", GoesOn},
        {"setlang", wrongSessionKey, "Login from another device", "OK", Quits},
        {"setlang", returnCode(3), "Please try again later [3]", "OK", Quits},
        {"gettutorial", unknownMode, "try again later", "OK", GoesOn},
        {"checkstatus", signInPage, "try again later", "OK", GoesOn},
    };
    for (const auto& [target, fault, message, button, way] : cases)
    {
        SCOPED_TRACE(testing::Message() << target << ": " << message);
        std::filesystem::remove_all(folder);
        server.faults.play(fault, target);
        const auto player = begin();
        int quits = 0;
        services().quit = [&quits] { ++quits; };
        try
        {
            player->waitToSee(message, 60);
            player->wait(3);
            EXPECT_TRUE(player->sees(message)) << "it waits for the player";
            player->waitUntil([&] { return player->sees(button) || world().find(button); }, 5, button);
            server.faults.end();
            player->tap(button);
            if (way == GoesOn)
                playOn(*player);
            else
                player->waitUntil([&] { return quits > 0; }, 5, "the end");
        }
        catch (const std::exception& error)
        {
            ADD_FAILURE() << error.what();
        }
        server.faults.end();
    }
}

TEST_F(Road, WaitsForAServerThatIsNotThere)
{
    server.goAway();
    const auto player = begin();
    player->waitToSee("try again later..");
    player->tap("OK");
    player->waitToSee("try again later..");
    server.comeBack();
    player->tap("OK");
    player->waitUntil(isTownPlayed, 60, "the town");
}

TEST_F(Road, BeginsAnewAfterFiveMinutesAway)
{
    setUtcNow(*toInstant({2026, 12, 24, 18, 0, 0}));
    const auto player = begin();
    player->waitUntil(isTownPlayed, 60, "the town");
    const auto leaveFor = [&](Duration absence) {
        GameTimeManager::Instance()->on_focus(false);
        setUtcNow(utcNow() + absence);
        GameTimeManager::Instance()->on_focus(true);
        player->wait(0.5);
    };
    leaveFor(4min + 59s);
    EXPECT_TRUE(isTownPlayed());
    leaveFor(5min);
    EXPECT_FALSE(isTownPlayed());
    playOn(*player);
    EXPECT_FALSE(StateManager::Instance()->isReloadLocalizationFiles);
    setUtcNow({});
}

} // namespace
