// What an edit of a large town costs: the order of painting is found anew.
#include <benchmark/benchmark.h>

#include <cmath>

#include "bench/limits.h"
#include "engine/field/town_order.h"

namespace
{

using namespace engine;

void RankTown(benchmark::State& state)
{
    std::vector<CellArea> areas;
    const int side = int(std::sqrt(state.range(0)));
    for (int i = 0; i < int(state.range(0)); ++i)
        areas.push_back({i % side * 3, i / side * 3, 1 + i % 3, 1 + i / 7 % 3});
    for (auto _ : state)
        benchmark::DoNotOptimize(rankFarToNear(areas));
}

BENCHMARK(RankTown)->Arg(3000)->Arg(6000);
const Limits townLimits{{"RankTown/3000", 2ms}, {"RankTown/6000", 3, "RankTown/3000"}};

} // namespace
