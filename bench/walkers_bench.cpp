// Sixty people in the streets of a large town, beside the same town without them; and how long it takes to find a way.
#include <benchmark/benchmark.h>

#include "bench/grown_town.h"
#include "bench/limits.h"
#include "heroes/character_models.h"
#include "town/ground/field_map_manager.h"
#include "town/people/town_walker.h"
#include "town/units/field_unit_manager.h"

namespace
{

using namespace quillhaven;

class Stroller : public TownWalker
{
public:
    int64_t number = 0;

    void TouchOnCitizen() override {}

private:
    int64_t GoalOwner() const override { return number; }

    Sequence Do_AI() override
    {
        for (;;)
        {
            if (Find_Target_Road())
            {
                CitizenFieldAniStart("None", "Walk");
                co_await Walk();
            }
            co_await nextFrame();
        }
    }
};

void FrameWithWalkers(benchmark::State& state)
{
    GrownTown town(3000);
    town.clear();
    town.enter();
    for (int i = 0; i < int(state.range(0)); ++i)
    {
        Object& person = *instantiate(GetCharacterPrefabByModelName(i % 2 ? "farmer_woman" : "guard_man"), nullptr);
        person.setPosition(FieldUnitManager::Instance()->GetRandomRoad());
        person.add<Stroller>().number = i + 1;
    }
    town.look();
    town.game.drawing = true;
    for (int i = 0; i < 50; ++i)
        town.game.frame(0.02); // they have set out
    for (auto _ : state)
        town.game.frame(0.02);
}

// From corner to corner between long walls, or to a cell that is walled in.
void FindWay(benchmark::State& state)
{
    constexpr int size = 80, apart = 8;
    const bool isReachable = state.range(0);
    engine::Runtime game({});
    const auto map = FieldMapManager::Instance();
    map->CreateFieldMap(size, size, {});
    for (int row = 0; row < size; ++row)
        for (int column = 0; column < size; ++column)
        {
            const bool isWall = column % apart == 0 && (column / apart % 2 ? row > 1 : row < size - 2);
            const bool isMoat = !isReachable && std::max(size - 1 - column, size - 1 - row) == 2;
            map->Set_Map_ATT_ALL(column, row, true, !isWall && !isMoat, TileAttData::plain);
            map->Set_Map_ATT_FOG_value(column, row, FOG_CLEAR);
        }
    CFindPath finder;
    for (auto _ : state)
        benchmark::DoNotOptimize(finder.FindPathList(cellCentre({1, 1}), cellCentre({size - 1, size - 1})));
    if ((finder.fp_state == FP_FIND_WAY) != isReachable)
        state.SkipWithError("The search was wrong.");
}

BENCHMARK(FrameWithWalkers)->Arg(0)->Arg(60);
BENCHMARK(FindWay)->ArgName("reachable")->Arg(1)->Arg(0);
const Limits limits{
    {"FrameWithWalkers/60", 1.2, "FrameWithWalkers/0"}, {"FindWay/reachable:1", 10ms}, {"FindWay/reachable:0", 10ms}};

} // namespace
