// What it costs to show the player a reward, and to put it away again.
#include <benchmark/benchmark.h>

#include "bench/limits.h"
#include "engine/json.h"
#include "engine/layout.h"
#include "engine/runtime.h"
#include "rewards/ui_panel_dg_reward_script_v2.h"
#include "ui/open_screen.h"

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
    const auto openAndClose = [&] {
        const auto popup = OpenScreen<UIPanelDGRewardScriptV2>();
        popup->StartCtntReward(rewards);
        for (size_t shown = 0; shown <= rewards.size(); ++shown)
            game.frame(0.7);
        popup->BackGroudClick();
        game.frame(0.02);
    };
    openAndClose(); // the first time, pictures are read
    for (auto _ : state)
    {
        openAndClose();
        if (screens->ActivePanelCount() > 0)
            return state.SkipWithError("The popup stays open.");
    }
}

BENCHMARK(OpenAndCloseRewardPopup);
const Limits rewardPopupLimits{{"OpenAndCloseRewardPopup", 150us}};

} // namespace
