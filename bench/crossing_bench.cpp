// A frame of the road to cross, full of rows, trees and traffic.
#include <benchmark/benchmark.h>

#include "bench/limits.h"
#include "engine/files.h"
#include "engine/json.h"
#include "engine/layers.h"
#include "engine/layout.h"
#include "engine/runtime.h"
#include "minigames/crossing/cross_map_tile_controller.h"

namespace
{

using namespace quillhaven;

void FrameOfCrossing(benchmark::State& state)
{
    Runtime game{{.width = 1920, .height = 1080}};
    // The tables are loaded before the road is created below. The result of read is dereferenced
    // unchecked, so the benchmark must run where content/tables can be found.
    gCrossGameData.loadText(*Folder("content/tables").read("CrossRoad.json"));
    const auto screen = instantiate(Layout::parse(R"({"name": "UI Root", "layer": "UI", "UIRoot": {}, "Panel": {},
                                                      "children": [{"name": "Camera", "Camera": {"orthographic": true}}]})"),
                                    "bench", {});
    // at(0) throws if the prefab holds no controller, instead of going on with a bad pointer.
    const auto road = instantiate("MiniGame/Cross/CrossMiniGame", screen)->getBelow<CrossMapTileController>().at(0);
    road->SetGameStart(false, false);
    screen->setLayers(uiLayer);
    game.drawing = true;
    game.frame(0.02); // draws pictures
    for (auto _ : state)
    {
        // The road moves by the same 0.02 seconds as the frame that follows, and both are timed
        // together.
        road->Travel(0.02f, 0);
        game.frame(0.02);
    }
}

BENCHMARK(FrameOfCrossing);
const Limits limits{{"FrameOfCrossing", 30ms}};

} // namespace
