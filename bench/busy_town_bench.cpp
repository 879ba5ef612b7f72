// A frame of a town in which 150 fields, barns and workshops are at work, or where 60 breads wait for one another,
// beside the same town at rest.
#include <benchmark/benchmark.h>

#include "bench/grown_town.h"
#include "bench/limits.h"
#include "engine/json.h"
#include "engine/time_values.h"
#include "town/units/field_unit_manager.h"

namespace
{

using namespace quillhaven;

constexpr int apart = 4, inRow = 15;

Json building(int number, int kind, int slots, Json products)
{
    return {number + 1, kind, 1, 0,     number % inRow * apart, 0, number / inRow * apart,
            0,          "",   0, slots, std::move(products),    0, "",
            0,          0};
}

// The first slot of each is busy, or all are empty.
Json producers(bool busy)
{
    constexpr int count = 150;
    constexpr struct
    {
        int unit, product;
    } kinds[] = {{39, 1}, {8, 31}, {10, 41}, {42, 101}, {12, 201}};
    const std::string end = toText(utcNow() + 1h);
    Json units = Json::array();
    for (int i = 0; i < count; ++i)
    {
        const auto [unit, product] = kinds[size_t(i) % std::size(kinds)];
        const Json slot{product, end, 0, 2, 1, 1, 0, 0, 0};
        units.push_back(building(i, unit, 1, busy ? Json::array({slot}) : Json::array()));
    }
    return units;
}

// Twelve bakeries, each with a product in none or all of its slots.
Json bakeries(bool busy)
{
    constexpr int count = 12, bakery = 13, bread = 202, slots = 5;
    Json queue = Json::array();
    for (int slot = 1; busy && slot <= slots; ++slot)
        queue.push_back({bread, toText(utcNow() + slot * 1h), 0, 1, 8, slot, 0, 0, 0});
    Json units = Json::array();
    for (int i = 0; i < count; ++i)
        units.push_back(building(i, bakery, slots, queue));
    return units;
}

void drawFrames(benchmark::State& state, const Json& buildings)
{
    GrownTown town(0);
    town.clear();
    const auto units = FieldUnitManager::Instance();
    units->LoadUnitListFromMsgPack(parseAnswer(Json{{"data", buildings}}.dump(), "bench"));
    units->InstanceUnitObjects();
    town.game.drawing = true;
    town.look();
    for (auto _ : state)
        town.game.frame(0.02);
}

void FrameOfProducers(benchmark::State& state)
{
    drawFrames(state, producers(state.range(0)));
}

void FrameOfQueues(benchmark::State& state)
{
    drawFrames(state, bakeries(state.range(0)));
}

BENCHMARK(FrameOfProducers)->ArgName("busy")->Arg(0)->Arg(1);
BENCHMARK(FrameOfQueues)->ArgName("busy")->Arg(0)->Arg(1);
const Limits busyTownLimits{{"FrameOfProducers/busy:0", 80ms},
                            {"FrameOfProducers/busy:1", 1.2, "FrameOfProducers/busy:0"},
                            {"FrameOfQueues/busy:1", 1.2, "FrameOfQueues/busy:0"}};

} // namespace
