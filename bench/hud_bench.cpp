// A frame of the town's full HUD, with every icon shown.
#include <benchmark/benchmark.h>

#include "engine/camera.h"
#include "engine/json.h"
#include "engine/layout.h"
#include "engine/runtime.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"

namespace
{

using namespace quillhaven;

void showAll(Object& object)
{
    object.setActive(true);
    for (const auto& child : object.children())
        showAll(*child);
}

void FrameOfFullHud(benchmark::State& state)
{
    Runtime game{{.width = 1920, .height = 1080}};
    instantiate(Layout::parse(R"({"name": "UI Root", "layer": "UI", "UIRoot": {},
                                  "children": [{"name": "Camera", "Camera": {"orthographic": true}}]})"),
                "bench", {});
    showAll(UiManager::Instance()->GetUiMainScript()->object());
    game.drawing = true;
    game.frame(0.02); // draws pictures and prints texts
    for (auto _ : state)
        game.frame(0.02);
}

BENCHMARK(FrameOfFullHud)->Unit(benchmark::kMillisecond);

} // namespace
