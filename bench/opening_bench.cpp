// The way from the logo into the town.
#include <filesystem>
#include <thread>

#include <benchmark/benchmark.h>

#include "bench/limits.h"
#include "core/state_manager.h"
#include "game/start_game.h"
#include "net/app_client_manager.h"
#include "server/local_server.h"

namespace
{

using namespace quillhaven;

// The game's clock stands while answers and calculations are awaited.
void showFrame(engine::Runtime& game)
{
    for (int waited = 0; waited < 20 && (game.http.busy() || game.jobs.busy()); ++waited)
    {
        std::this_thread::sleep_for(1ms);
        game.http.poll();
    }
    game.frame(0.02);
}

void WayIntoTheTown(benchmark::State& state)
{
    LocalServer server("content");
    server.teachNewPlayers(false);
    server.dressNewPlayers(true);
    const std::string folder = std::filesystem::temp_directory_path() / "opening_bench";
    for (auto _ : state)
    {
        engine::RuntimeSettings settings = gameSettings();
        settings.playerFolder = folder;
        engine::Runtime game(settings);
        startGame();
        AppClientManager::Instance()->servers[100] = {server.address(), server.contentAddress()};
        while (StateManager::Instance()->GetLevel_2_State() != L2_PLAY_FIELD_GAME)
            showFrame(game);
    }
    std::filesystem::remove_all(folder);
}

BENCHMARK(WayIntoTheTown)->Unit(benchmark::kMillisecond);
const Limits openingLimits{{"WayIntoTheTown", 1s}};

} // namespace
