// Opening the storehouse: only the goods in sight may cost time.
#include <benchmark/benchmark.h>

#include "bench/limits.h"
#include "data/game_data_manager.h"
#include "engine/json.h"
#include "engine/layout.h"
#include "engine/runtime.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_tables.h"
#include "production/storehouse/ui_ware.h"
#include "town/units/field_unit.h"
#include "ui/open_screen.h"

namespace
{

using namespace quillhaven;

void openStorehouse(benchmark::State& state)
{
    Runtime game{{}};
    instantiate(Layout::parse(R"({"name": "UI Root", "layer": "UI", "UIRoot": {},
                                  "children": [{"name": "Camera", "Camera": {"orthographic": true}}]})"),
                "bench", {});
    Layout goods = Layout::array();
    for (int i = 1; i <= state.range(0); ++i)
        goods.push_back({{"material_index", i}, {"icon", "wheat"}, {"category", 1}, {"market", 1}});
    materialAllData.loadText(goods.dump());
    for (int i = 1; i <= state.range(0); ++i)
        InsertMaterialInven(i, 1 + i * 7 % 100, true);
    const auto building = std::make_shared<FieldUnit>();

    const auto open = [&] {
        const auto screen = OpenScreen<UIWare>();
        screen->upgradeFieldUnit = building;
        screen->StartWareUI();
        game.frame(0.02);
        UiManager::Instance()->CloseUiPanelGameObj(screen->object());
    };
    open(); // the first time, pictures are read
    for (auto _ : state)
        open();
}

BENCHMARK(openStorehouse)->Arg(50)->Arg(1500);
const Limits storehouseLimits{{"openStorehouse/50", 3ms}, {"openStorehouse/1500", 1.5, "openStorehouse/50"}};

} // namespace
