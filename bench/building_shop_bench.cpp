// Opening a list of the building shop: its length hardly matters, as only the rows in sight are made.
#include <benchmark/benchmark.h>

#include "bench/limits.h"
#include "buildings/shop/ui_building.h"
#include "engine/json.h"
#include "engine/layout.h"
#include "engine/runtime.h"
#include "town/units/shop_tabs.h"
#include "town/units/unit_tables.h"
#include "ui/open_screen.h"

namespace
{

using namespace quillhaven;

void openShop(benchmark::State& state)
{
    Runtime game{{.width = 1920, .height = 1080}};
    instantiate(Layout::parse(R"({"name": "UI Root", "layer": "UI", "UIRoot": {},
                                  "children": [{"name": "Camera", "Camera": {"orthographic": true}}]})"),
                "bench", {});
    Json kinds = Json::array(), offers = Json::array();
    for (int index = 1; index <= int(state.range(0)); ++index)
    {
        kinds.push_back({{"unit_index", index}});
        Json offer = Json::array_t(57, 0);
        offer[0] = index;
        offer[1] = "Tulips";
        offer[3] = Flowers;
        offer[8] = "1";
        offer[9] = "10";
        offer[18] = offer[26] = 1;
        offers.push_back(std::move(offer));
    }
    _fieldUnit_DB.loadText(Json{{"fieldunit", kinds}}.dump());
    _fieldUnitShop_DB.loadText(offers.dump());
    const auto shop = OpenScreen<UIBuilding>();
    game.drawing = true;
    const auto open = [&] {
        shop->StartUIBuilding();
        shop->MenuCategoryClick(CATEGORY_DECO);
        game.frame(0.5); // it has grown to its full size
    };
    open(); // the first time, pictures are read
    for (auto _ : state)
        open();
}

BENCHMARK(openShop)->Arg(50)->Arg(1500);
const Limits buildingShopLimits{{"openShop/50", 80ms}, {"openShop/1500", 1.5, "openShop/50"}};

} // namespace
