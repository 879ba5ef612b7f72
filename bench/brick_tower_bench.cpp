// A frame of the brick tower's game, with the tower nearly complete.
#include <benchmark/benchmark.h>

#include "bench/limits.h"
#include "engine/json.h"
#include "engine/layout.h"
#include "engine/runtime.h"
#include "minigames/towerstack/tower_view.h"
#include "minigames/towerstack/ui_panel_tower_game.h"
#include "ui/open_screen.h"

namespace
{

using namespace quillhaven;

void frameOfBrickTower(benchmark::State& state)
{
    Runtime game{{.width = 1920, .height = 1080}};
    instantiate(Layout::parse(R"({"name": "UI Root", "layer": "UI", "UIRoot": {},
                                  "children": [{"name": "Camera", "Camera": {"orthographic": true}}]})"),
                "bench", {});
    TowerView& tower = *OpenScreen<UIPanelTowerGame>()->object().getBelow<TowerView>().front();
    // The callback is set before the game starts and does nothing, as no score is needed here.
    tower.ScoreValue = [](int) {};
    tower.GameReadyAction(TowerView::NewTower, 0);
    // Plays 98 turns, for floors 2 to 99. Each one puts the moving brick exactly one unit above
    // the top one before the touch, so it has no sideways offset and the tower grows straight.
    for (int floor = 2; floor < 100; ++floor)
    {
        tower.Active().object().setPosition(tower.Top().object().position() + vec3(0, 1, 0));
        tower.PlayTouchTowerGame();
    }
    // This is 40 seconds of game time, passed before drawing is switched on. One drawn frame
    // follows outside the timing, so first-time work isn't measured.
    for (int i = 0; i < 2000; ++i)
        game.frame(0.02); // the camera rises
    game.drawing = true;
    game.frame(0.02);
    for (auto _ : state)
        game.frame(0.02);
}

BENCHMARK(frameOfBrickTower);
const Limits brickTowerLimits{{"frameOfBrickTower", 15ms}};

} // namespace
