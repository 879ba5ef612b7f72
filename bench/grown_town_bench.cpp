// A town that has grown for years, beside one half that size: entering it, and a frame of it at the widest view.
#include <benchmark/benchmark.h>

#include "bench/grown_town.h"
#include "bench/limits.h"
#include "data/game_data_manager.h"
#include "engine/json.h"
#include "net/db_send_manager.h"
#include "production/product_manager.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "production/storehouse/ware_buff.h"
#include "production/ui_product_drag.h"
#include "town/editing/field_drag_script.h"
#include "town/editing/field_input_manager.h"
#include "town/units/field_unit_manager.h"
#include "ui/open_screen.h"

namespace
{

using namespace quillhaven;

void EnterTown(benchmark::State& state)
{
    GrownTown town(int(state.range(0)));
    for (auto _ : state)
    {
        // Clearing the previous town isn't part of entering, so the clock stands still meanwhile.
        state.PauseTiming();
        town.clear();
        state.ResumeTiming();
        town.enter();
    }
    // Guards the measurement: a town that lost units on the way would look fast.
    if (FieldUnitManager::Instance()->HaveUnitCountAll() != state.range(0))
        state.SkipWithError("Some units are missing.");
}

void FrameOfTown(benchmark::State& state)
{
    GrownTown town(int(state.range(0)));
    town.clear();
    town.enter();
    town.look();
    town.game.drawing = true;
    town.game.frame(0.02); // draws pictures
    for (auto _ : state)
        town.game.frame(0.02);
}

// Reaps all fields of a square and sows them again, each in one sweep; 100 fields beside 400.
void SweepOverFields(benchmark::State& state)
{
    const int side = int(state.range(0));
    // Starts without units of its own, as the fields are loaded below instead of through enter.
    GrownTown town(0);
    town.clear();
    town.game.frame(0.02);
    // Takes unit number 1, which is why the fields are numbered from 2.
    Json fields = Json::array({{1, 7, 1, 0, 70, 0, 70, 0, "", 0, 0, Json::array(), 0, "", 0, 0}}); // and a storehouse
    // Fields stand two cells apart in both directions: with a side of 10, field 13 is in column 6
    // and row 2.
    for (int i = 0; i < side * side; ++i)
        fields.push_back({i + 2, 39, 1, 0, i % side * 2, 0, i / side * 2, 0, "", 0, 1,
                          Json{{1, "", 0, 2, 1, 1, 0, 0, 0}}, 0, "", 0, 0});
    const auto units = FieldUnitManager::Instance();
    units->LoadUnitListFromMsgPack(parseAnswer(Json{{"data", fields}}.dump(), "bench"));
    units->InstanceUnitObjects();
    // Room for far more goods than the rounds can reap, so a full store doesn't stop the harvest.
    My<WareBuffs>().gExtraWareVolume = 1'000'000'000;
    ProductManager::Instance()->FarmProductDataLevelSet();
    InsertMaterialInven(1, 1, true);
    DBSendManager::Instance()->isNetworkError = true; // nobody listens
    town.look();

    const auto hand = FieldInputManager::Instance();
    const auto panel = UiManager::Instance()->GetUIProductDragScrt();
    // Any field would do to open the panel; front needs at least one, which the square provides.
    const FieldUnitPtr first = units->GetProductUnitListByIndex(39).front();
    // One whole gesture: open the panel for reaping or sowing, choose product 1, draw the finger
    // over the fields and let go. The five heights from 100 to 500, each with three points, give
    // 15 targets.
    const auto sweep = [&](e_EditMode mode) {
        panel->StartProductDrag(first, mode == e_EditMode::Havesting);
        panel->ProductItemSet(1);
        hand->BeginSweep(mode);
        const auto finger = hand->object().get<FieldDragScript>();
        for (float y = 100; y < 600; y += 100) // there and back
            for (const float x : {200.f, 1000.f, 200.f})
                finger->AddMoveTarget({x, y});
        panel->ProductDragEnd();
    };
    for (auto _ : state)
    {
        // Reaping comes first, as the fields start with a crop, and it leaves them empty for
        // sowing.
        sweep(e_EditMode::Havesting);
        sweep(e_EditMode::Seeding);
        // Makes ready for the next round off the clock: a frame passes, then the completion time
        // of each new crop is reset, so that the next sweep finds it ripe rather than growing.
        state.PauseTiming();
        town.game.frame(0.02);
        for (const FieldUnitPtr& field : units->GetProductUnitListByIndex(39))
            field->pMtrlData[0].MtrlCompletTime = {};
        state.ResumeTiming();
    }
    // Shows the stock of product 1 beside the times, so that a run in which nothing was reaped can
    // be noticed. It includes the one piece put in before the loop.
    state.counters["goods"] = MaterialInvenCountByIndex(1);
}

BENCHMARK(SweepOverFields)->Arg(10)->Arg(20);
BENCHMARK(EnterTown)->Arg(1500)->Arg(3000);
BENCHMARK(FrameOfTown)->Arg(1500)->Arg(3000);
// The larger cases are bound to the smaller ones by ratio. Twice the units may take 2.5 times as
// long to enter and 2.2 times to draw; four times the fields may take 8 times as long, where
// quadratic work would take about 16.
const Limits grownTownLimits{{"SweepOverFields/10", 10ms}, {"SweepOverFields/20", 8, "SweepOverFields/10"},
                             {"EnterTown/1500", 80ms},     {"EnterTown/3000", 2.5, "EnterTown/1500"},
                             {"FrameOfTown/1500", 80ms},   {"FrameOfTown/3000", 2.2, "FrameOfTown/1500"}};

} // namespace
