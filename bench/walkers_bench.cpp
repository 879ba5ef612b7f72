// Sixty people in the streets of a large town, beside the same town without them, and sixty players who have dressed
// beside them; and how long it takes to find a way.
#include <benchmark/benchmark.h>

#include "bench/grown_town.h"
#include "bench/limits.h"
#include "custom/hv_char_customize_manager.h"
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

LayoutPtr citizen(int number)
{
    return GetCharacterPrefabByModelName(number % 2 ? "farmer_woman" : "guard_man");
}

// Each looks another way.
LayoutPtr dressedPlayer(int number)
{
    constexpr int first = 9001;
    const auto costume = [number](std::initializer_list<int> all) {
        return std::data(all)[size_t(number) % all.size()];
    };
    const auto wardrobe = HVCharCustomizeManager::Instance();
    wardrobe->MakeCustomChar(first + number, {costume({131, 1, 2, 11, 18, 133, 4, 5, 12, 19}),
                                              costume({132, 3, 13, 20, 134, 6, 14, 21}), costume({7, 8, 9, 10})});
    return wardrobe->GetCopyCustomChar(first + number);
}

void walk(benchmark::State& state, LayoutPtr (*personOf)(int number))
{
    GrownTown town(3000);
    town.clear();
    town.enter();
    for (int i = 0; i < int(state.range(0)); ++i)
    {
        Object& person = *instantiate(personOf(i), nullptr);
        person.setPosition(FieldUnitManager::Instance()->GetRandomRoad());
        person.add<Stroller>().number = i + 1;
    }
    town.look();
    for (int i = 0; i < 50; ++i)
        town.game.frame(0.02); // they have set out
    town.game.drawing = true;
    town.game.frame(0.02); // draws pictures
    for (auto _ : state)
        town.game.frame(0.02);
}

void FrameWithWalkers(benchmark::State& state)
{
    walk(state, citizen);
}

void FrameWithPlayers(benchmark::State& state)
{
    walk(state, dressedPlayer);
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
BENCHMARK(FrameWithPlayers)->Arg(60);
BENCHMARK(FindWay)->ArgName("reachable")->Arg(1)->Arg(0);
const Limits walkersLimits{{"FrameWithWalkers/60", 1.2, "FrameWithWalkers/0"},
                           {"FrameWithPlayers/60", 1.2, "FrameWithWalkers/60"},
                           {"FindWay/reachable:1", 10ms},
                           {"FindWay/reachable:0", 10ms}};

} // namespace
