// 10,000 live sequences that go on each frame, beside calling 10,000 functions with a state of their own.
#include <benchmark/benchmark.h>

#include "bench/limits.h"
#include "engine/classes.h"
#include "engine/runtime.h"

namespace
{

using namespace engine;

constexpr int count = 10'000;

struct Walker : Component
{
    Sequence Walk()
    {
        for (long steps = 0;; ++steps)
        {
            benchmark::DoNotOptimize(steps);
            co_await nextFrame();
        }
    }
};

void Functions(benchmark::State& state)
{
    struct Own
    {
        long steps = 0;
        char rest[120]; // about what a sequence keeps
    };
    std::vector<std::unique_ptr<Own>> owns;
    std::vector<std::function<void()>> functions;
    for (int i = 0; i < count; ++i)
        functions.push_back(
            [own = owns.emplace_back(std::make_unique<Own>()).get()] { benchmark::DoNotOptimize(++own->steps); });
    for (auto _ : state)
        for (const auto& function : functions)
            function();
}

void LiveSequences(benchmark::State& state)
{
    Runtime game{{}};
    Walker& walker = world().create("walker").add<Walker>();
    for (int i = 0; i < count; ++i)
        walker.start(walker.Walk());
    for (auto _ : state)
    {
        game.sequences.beginFrame();
        game.sequences.resumeDue();
    }
}

BENCHMARK(Functions);
BENCHMARK(LiveSequences);
const Limits sequenceLimits{{"LiveSequences", 2, "Functions"}};

} // namespace
