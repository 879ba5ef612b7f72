// What a request costs the local server beside its answer, for a player with a town of 3,000 units.
#include <benchmark/benchmark.h>

#include "server/accounts.h"

namespace
{

using namespace quillhaven;

struct Server
{
    Accounts accounts;
    // Declared after accounts, because members are initialised in order of declaration and this
    // initialiser already calls add on it.
    const int64_t guid = accounts.add("player").guid;

    explicit Server(const std::filesystem::path& folder = {}) : accounts(folder)
    {
        Town& town = accounts.byGuid(guid)->town;
        // Gives each unit a cell of its own in rows of 80: unit 79 stands at x 79, z 0, unit 80 at
        // x 0, z 1, and the last at x 40, z 37.
        for (int unit = 1; unit <= 3000; ++unit)
            town.units[unit] = {.guid = unit, .kind = 39, .x = unit % 80, .z = unit / 80, .slots = 1};
        // Saves the new town before any timing starts, so that this work isn't charged to the
        // first round of a benchmark.
        accounts.save();
    }
};

void AskForSomething(benchmark::State& state)
{
    Server server;
    for (auto _ : state)
    {
        server.accounts.byGuid(server.guid);
        server.accounts.save();
    }
}
BENCHMARK(AskForSomething)->Unit(benchmark::kMillisecond);

void MoveABuilding(benchmark::State& state)
{
    Server server;
    for (auto _ : state)
    {
        // Each round changes one unit among the 3,000, so save meets a changed town every time.
        ++server.accounts.byGuid(server.guid)->town.units[7].x;
        server.accounts.save();
    }
}
BENCHMARK(MoveABuilding)->Unit(benchmark::kMillisecond);

void EarnGoldOnDisk(benchmark::State& state)
{
    const auto folder = std::filesystem::temp_directory_path() / "quillhaven-account-bench";
    {
        // The inner block destroys the server before its folder is removed below.
        Server server(folder);
        for (auto _ : state)
        {
            ++server.accounts.byGuid(server.guid)->gold;
            server.accounts.save();
        }
    }
    std::filesystem::remove_all(folder);
}
BENCHMARK(EarnGoldOnDisk)->Unit(benchmark::kMillisecond);

void WriteTheTownOut(benchmark::State& state)
{
    Server server;
    for (auto _ : state)
        benchmark::DoNotOptimize(Json(server.accounts.byGuid(server.guid)->town).dump());
}
BENCHMARK(WriteTheTownOut)->Unit(benchmark::kMillisecond);

} // namespace
