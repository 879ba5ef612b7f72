// The player drags 122 roads through a grown town, a cell with each frame; beside one half that size.
#include <benchmark/benchmark.h>

#include "bench/grown_town.h"
#include "bench/limits.h"
#include "engine/camera.h"
#include "town/input/field_input_manager.h"
#include "town/input/unit_parts.h"
#include "town/map/field_unit_manager.h"

namespace
{

using namespace quillhaven;

void DragRoads(benchmark::State& state)
{
    constexpr size_t pieces = 122;
    GrownTown town(int(state.range(0)), pieces);
    town.clear();
    town.enter();
    town.look();
    const auto hand = FieldInputManager::Instance();
    const auto units = FieldUnitManager::Instance();
    hand->selectObj.fieldUnitObject = PartOf<FieldUnitObject>(units->_fieldUnitList[0]);
    hand->ActiveReposition();
    for (size_t joined = 0; joined != units->_replace_SelectList.size();)
    {
        joined = units->_replace_SelectList.size();
        hand->Add_Replace_SelectObject();
    }
    if (units->_replace_SelectList.size() != pieces)
        return state.SkipWithError("Some roads don't come along.");

    const FieldUnitPtr held = hand->HeldUnit();
    vec2 at = mainCamera()->worldToScreen(cellCentre({held->pos_x, held->pos_z}));
    hand->Touch_UIButtonDown();
    for (int step = 1; auto _ : state)
    {
        const int row = 78 - (step++ % 70); // up through the town, and again
        const vec2 next = mainCamera()->worldToScreen(cellCentre({0, row}));
        hand->Touch_UIButtonDrag(next - std::exchange(at, next));
        town.game.frame(0.02);
    }
}

BENCHMARK(DragRoads)->Arg(1500)->Arg(3000);
const Limits limits{{"DragRoads/1500", 4ms}, {"DragRoads/3000", 2, "DragRoads/1500"}};

} // namespace
