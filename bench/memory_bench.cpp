// What the game keeps in memory: a town, the same after a look into every screen, and when these have long been closed.
#include <benchmark/benchmark.h>

#include <malloc.h>

#include "bench/grown_town.h"
#include "bench/limits.h"
#include "net/db_send_manager.h"
#include "ui/screen_list.h"
#include "ui/ui_manager.h"

namespace
{

using namespace quillhaven;

double megabytesInUse()
{
    const auto memory = mallinfo2();
    return double(memory.uordblks + memory.hblkhd) / (1 << 20);
}

void lookIntoEveryScreen(engine::Runtime& game)
{
    DBSendManager::Instance()->isNetworkError = true; // nobody is asked, so no failure covers a screen
    for (const ScreenRow& screen : Listed<ScreenRow>::all())
    {
        UiManager::Instance()->GetUIPanelGameObjectActive(screen.number);
        game.frame(0.4);
        UiManager::Instance()->HideAllActiveUiObject();
    }
    // The last ones keep all their pictures for ten seconds, and which these are depends on how the game was linked.
    for (int seconds = 0; seconds < 12; seconds += 2)
        game.frame(2);
}

void Memory(benchmark::State& state)
{
    for (auto _ : state)
    {
        const double before = megabytesInUse(); // by what other benches have left
        GrownTown town(1500);
        town.game.drawing = true;
        town.clear();
        town.enter();
        town.look();
        town.game.frame(0.02);
        state.counters["town"] = megabytesInUse() - before;
        lookIntoEveryScreen(town.game);
        state.counters["screens"] = megabytesInUse() - before;
        for (int seconds = 0; seconds < 180; seconds += 10)
            town.game.frame(10);
        state.counters["later"] = megabytesInUse() - before;
    }
}

BENCHMARK(Memory)->Repetitions(1);
const Limits memoryLimits{{"Memory/town", 60}, {"Memory/screens", 380}, {"Memory/later", 220}};

} // namespace
