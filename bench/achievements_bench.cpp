// Opening the achievements: only the rows in sight may cost time.
#include <benchmark/benchmark.h>

#include "bench/limits.h"
#include "engine/json.h"
#include "engine/layout.h"
#include "engine/runtime.h"
#include "quests/achievements/ui_panel_achieve_hv.h"
#include "quests/quest_manager.h"
#include "ui/open_screen.h"

namespace
{

using namespace quillhaven;

void openAchievements(benchmark::State& state)
{
    Runtime game{{}};
    instantiate(Layout::parse(R"({"name": "UI Root", "layer": "UI", "UIRoot": {},
                                  "children": [{"name": "Camera", "Camera": {"orthographic": true}}]})"),
                "bench", {});
    // Progress runs from 1 to 99 and then starts again at 0, against a goal of 60. So 40 of every
    // 100 rows have reached it, and both kinds are in the list.
    std::vector<s_UserAchieveData> steps;
    for (int i = 1; i <= state.range(0); ++i)
        steps.push_back({.achieveIndex = i,
                         .achieveSubIndex = 1,
                         .progress = i % 100,
                         .uiActive = 1,
                         .rewardDataList = {{e_RewardType::Gold, 0, 50}},
                         .achieveDBData = {.archiv_value = 60, .archiv_title = "Full purse"}});
    QuestManager::Instance()->userArchiveData = steps;

    // One round is the whole way of a visit: open the screen, fill it, let one frame pass and
    // close it again. Without the closing, screens would be left over from round to round.
    const auto open = [&] {
        const auto screen = OpenScreen<UIPanelAchieveHV>();
        screen->StartUIPanelAchieveHV(false);
        game.frame(0.02);
        UiManager::Instance()->CloseUiPanelGameObj(screen->object());
    };
    open(); // the first time, pictures are read
    for (auto _ : state)
        open();
}

BENCHMARK(openAchievements)->Arg(50)->Arg(1000);
// Both lengths get the same bound, so a list twenty times as long has no allowance for its extra
// rows.
const Limits achievementsLimits{{"openAchievements/50", 3ms}, {"openAchievements/1000", 3ms}};

} // namespace
