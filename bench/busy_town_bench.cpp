// A frame of a town in which 150 fields, barns and workshops are at work, beside the same town at rest.
#include <benchmark/benchmark.h>

#include "bench/grown_town.h"
#include "bench/limits.h"
#include "engine/json.h"
#include "engine/time_values.h"
#include "town/map/field_unit_manager.h"

namespace
{

using namespace quillhaven;

// The first slot of each is busy, or all are empty.
Json producers(bool busy)
{
    constexpr int count = 150, inRow = 15, apart = 4;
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
        units.push_back({i + 1, unit, 1, 0, i % inRow * apart, 0, i / inRow * apart, 0, "", 0, 1,
                         busy ? Json::array({slot}) : Json::array(), 0, "", 0, 0});
    }
    return units;
}

void FrameOfProducers(benchmark::State& state)
{
    GrownTown town(0);
    town.clear();
    const auto units = FieldUnitManager::Instance();
    units->LoadUnitListFromMsgPack(parseAnswer(Json{{"data", producers(state.range(0))}}.dump(), "bench"));
    units->InstanceUnitObjects();
    town.game.drawing = true;
    town.look();
    for (auto _ : state)
        town.game.frame(0.02);
}

BENCHMARK(FrameOfProducers)->ArgName("busy")->Arg(0)->Arg(1);
const Limits limits{{"FrameOfProducers/busy:0", 80ms}, {"FrameOfProducers/busy:1", 1.2, "FrameOfProducers/busy:0"}};

} // namespace
