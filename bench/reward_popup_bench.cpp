// What it costs to show the player a reward, and to put it away again.
#include <benchmark/benchmark.h>

#include "engine/layout.h"
#include "engine/runtime.h"
#include "ui/open_screen.h"
#include "ui/ui_panel_dg_reward_script_v2.h"

namespace
{

using namespace quillhaven;

void OpenAndCloseRewardPopup(benchmark::State& state)
{
    Runtime game{{}};
    const auto screens = UiManager::Instance();
    instantiate(Layout::parse(R"({"name": "UI Root", "layer": "UI", "UIRoot": {},
                                  "children": [{"name": "Camera", "Camera": {"orthographic": true}}]})"),
                "bench", {});
    const std::vector<s_RewardItemData> rewards(4, {e_RewardType::Gold, 0, 10});
    for (auto _ : state)
        for (int i = 0; i < state.range(0); ++i)
        {
            OpenScreen<UIPanelDGRewardScriptV2>(e_UiPanel_DGReward)->StartCtntReward(rewards);
            game.frame(0.02);
            screens->CloseUiPanelType(e_UiPanel_DGReward);
            screens->HideAllActiveUiObject();
            game.frame(0.02);
        }
    state.SetItemsProcessed(state.iterations() * state.range(0));
}

BENCHMARK(OpenAndCloseRewardPopup)->Arg(1000)->Unit(benchmark::kMillisecond);

} // namespace
