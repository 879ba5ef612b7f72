// The wardrobe after a purchase, when all clothes come anew: only the costumes in sight may cost time.
#include <benchmark/benchmark.h>

#include "bench/limits.h"
#include "custom/closet/ui_panel_char_customize.h"
#include "custom/custom_item_prefab.h"
#include "custom/custom_tables.h"
#include "custom/hv_char_customize_manager.h"
#include "engine/json.h"
#include "engine/layout.h"
#include "engine/runtime.h"
#include "ui/open_screen.h"

namespace
{

using namespace quillhaven;

void openWardrobe(benchmark::State& state)
{
    Runtime game{{}};
    instantiate(Layout::parse(R"({"name": "UI Root", "layer": "UI", "UIRoot": {},
                                  "children": [{"name": "Camera", "Camera": {"orthographic": true}}]})"),
                "bench", {});
    Layout costumes = Layout::array();
    for (int i = 1; i <= state.range(0); ++i)
        costumes.push_back({{"customIndex", i},
                            {"customType", 1 + i % 2},
                            {"sexType", 1},
                            {"customValue", i % 2 ? "body_lad" : "head_lad"},
                            {"customName", "Hat"},
                            {"customImage", "custom_head_lad"},
                            {"customPreset", 0},
                            {"costType", 1},
                            {"costValue", 100},
                            {"desc", ""}});
    customAllData.loadText(costumes.dump());
    std::vector<s_CharCustomData> all = customAllData.rows();
    for (s_CharCustomData& costume : all)
        costume.customServerKey = costume.customIndex;
    all[0].customUse = all[1].customUse = 1;
    HVCharCustomizeManager::Instance()->SetUserCharCustomData({PlayerCharacter, 1, {all[0], all[1]}});
    const auto screen = OpenScreen<UIPanelCharCustomize>();
    screen->ShowCostumes(std::vector(all));
    game.frame(0.02); // the first time, pictures are read

    for (auto _ : state)
    {
        state.PauseTiming(); // as the answer brings them
        std::vector<s_CharCustomData> answer = all;
        state.ResumeTiming();
        screen->ShowCostumes(std::move(answer));
        game.frame(0.02);
    }
    if (screen->object().getBelow<CustomItemPrefab>().empty())
        state.SkipWithError("No costume is in sight.");
}

BENCHMARK(openWardrobe)->Arg(50)->Arg(1000);
const Limits wardrobeLimits{{"openWardrobe/50", 5ms}, {"openWardrobe/1000", 1.5, "openWardrobe/50"}};

} // namespace
