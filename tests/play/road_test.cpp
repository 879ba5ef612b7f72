// From the logo into the town, against the local server.
#include "core/start_game.h"

#include <filesystem>

#include "core/state_manager.h"
#include "engine/report.h"
#include "net/app_client_manager.h"
#include "server/local_server.h"
#include "tests/play/player.h"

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

TEST_F(Road, LeadsANewPlayerIntoTheTown)
{
    const auto player = begin();
    player->waitUntil(isTownPlayed, 60, "the town");
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
    for (const auto& received : server.takeReceived())
        std::printf("%s %s\n", received.address.c_str(), received.json.c_str());
}

} // namespace
