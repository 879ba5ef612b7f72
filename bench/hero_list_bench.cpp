// Opening the training hall: only the heroes in sight may cost time.
#include <benchmark/benchmark.h>

#include "bench/limits.h"
#include "engine/json.h"
#include "engine/layout.h"
#include "engine/runtime.h"
#include "heroes/training/ui_panel_training_main_script.h"
#include "heroes/user_heroes.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

void openHall(benchmark::State& state)
{
    constexpr int kinds = 6;
    Runtime game{{}};
    instantiate(Layout::parse(R"({"name": "UI Root", "layer": "UI", "UIRoot": {},
                                  "children": [{"name": "Camera", "Camera": {"orthographic": true}}]})"),
                "bench", {});
    for (int i = 1; i <= state.range(0); ++i)
        My<HeroList>().userHeroAllData.push_back(
            {.index = i, .heroIndex = 1 + i % kinds, .grade = 1 + i % 5, .point = i * 7 % 100});

    const auto open = [&] {
        const auto hall = OpenScreen<UIPanelTrainingMainScript>();
        hall->ShowHeroAllTab(true);
        game.frame(0.02);
        UiManager::Instance()->CloseUiPanelGameObj(hall->object());
    };
    open(); // the first time, pictures are read
    for (auto _ : state)
        open();
}

BENCHMARK(openHall)->Arg(50)->Arg(1000);
const Limits heroListLimits{{"openHall/50", 3ms}, {"openHall/1000", 3ms}};

} // namespace
