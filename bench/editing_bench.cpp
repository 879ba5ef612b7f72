// What a frame takes longer while the player drags 122 roads through a grown town, a cell with each; beside a town half
// that size.
#include <benchmark/benchmark.h>

#include "bench/grown_town.h"
#include "bench/limits.h"
#include "core/state_manager.h"
#include "engine/camera.h"
#include "town/editing/field_input_manager.h"
#include "town/units/field_unit_manager.h"
#include "town/views/unit_parts.h"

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
    size_t joined = 0;
    do
    {
        joined = units->_replace_SelectList.size();
        hand->Add_Replace_SelectObject();
    } while (joined != units->_replace_SelectList.size());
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
    }
}

// All houses make way for the squares on which they stand, and come back.
void PickUpRoad(benchmark::State& state)
{
    GrownTown town(int(state.range(0)));
    town.clear();
    town.enter();
    town.look();
    StateManager::Instance()->curRunFieldState = RUN_MY_FIELD;
    const auto hand = FieldInputManager::Instance();
    for (auto _ : state)
    {
        hand->selectObj.fieldUnitObject = PartOf<FieldUnitObject>(FieldUnitManager::Instance()->_fieldUnitList[0]);
        hand->ActiveReposition();
        hand->Close_EditUI_CANCEL(0, false);
        state.PauseTiming();
        town.game.frame(0.02);
        state.ResumeTiming();
    }
}

BENCHMARK(DragRoads)->Arg(1500)->Arg(3000);
BENCHMARK(PickUpRoad)->Arg(3000);
const Limits editingLimits{
    {"DragRoads/1500", 100us}, {"DragRoads/3000", 2, "DragRoads/1500"}, {"PickUpRoad/3000", 16ms}};

} // namespace
