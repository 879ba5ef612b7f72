// A player on the way from the logo into the town, against a local server.
#pragma once

#include <algorithm>
#include <filesystem>
#include <set>

#include <gtest/gtest.h>

#include "core/state_manager.h"
#include "engine/report.h"
#include "game/start_game.h"
#include "net/app_client_manager.h"
#include "server/local_server.h"
#include "tests/play/player.h"

inline bool isTownPlayed()
{
    return quillhaven::StateManager::Instance()->GetLevel_2_State() == quillhaven::L2_PLAY_FIELD_GAME;
}

// A test can have two games. The second one plays at the first one's server.
inline std::optional<quillhaven::Servers> otherServer;

struct Road : testing::Test
{
    Road()
    {
        engine::takeReports();
        server.teachNewPlayers(false);
        server.dressNewPlayers(true);
    }
    ~Road()
    {
        for (const std::string& report : engine::takeReports())
            if (report.starts_with("Server: refused") && !isExpected(report))
                ADD_FAILURE() << report << ", and the test doesn't expect it, see expectRefused";
        std::filesystem::remove_all(folder);
    }

    // From the logo on, with what this device remembers.
    std::unique_ptr<Player> begin()
    {
        engine::RuntimeSettings settings = quillhaven::gameSettings();
        settings.playerFolder = folder;
        auto player = std::make_unique<Player>(settings);
        quillhaven::startGame();
        quillhaven::AppClientManager::Instance()->servers[100] =
            otherServer.value_or(quillhaven::Servers{server.address(), server.contentAddress()});
        player->waitUntil([] { return engine::world().activeScene() == quillhaven::START_SCENE; });
        return player;
    }

    int asked(const std::string& mode) // since the last time
    {
        int count = 0;
        for (const auto& request : server.takeReceived())
            count += request.json.find("\"mode\":\"" + mode + '"') != std::string::npos;
        return count;
    }

    // The game asks for what the server refuses, and the test knows: else it fails.
    void expectRefused(const std::string& mode) { refusals.insert(mode); }

    const std::string folder = std::filesystem::temp_directory_path() / "road";
    quillhaven::LocalServer server{"content"};

private:
    bool isExpected(const std::string& refusal) const
    {
        return std::ranges::any_of(
            refusals, [&](const std::string& mode) { return refusal.find('"' + mode + '"') != refusal.npos; });
    }

    std::set<std::string> refusals;
};

// A finger goes from the first place over all others, in pixels, with one frame for each way.
inline void sweep(Player& player, const std::vector<engine::vec2>& places)
{
    auto& input = player.game.input;
    input.press(engine::leftButton, places.front());
    player.wait(0.05);
    for (const engine::vec2 place : places)
    {
        input.move(engine::leftButton, place);
        player.wait(0.01);
    }
    input.release(engine::leftButton, places.back());
    player.wait(0.5);
}

// Back from the game, the title waits for a touch.
inline void playOn(Player& player)
{
    const auto readyPanel = [] {
        const auto panel = engine::world().find("panelGameReady");
        return panel && panel->position().y == 0;
    };
    player.waitUntil([&] { return isTownPlayed() || readyPanel(); }, 60, "the town or the title");
    if (!isTownPlayed())
        player.tap("panelGameReady");
    player.waitUntil(isTownPlayed, 60, "the town");
}
