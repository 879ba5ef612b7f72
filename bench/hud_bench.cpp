// A frame of the town's HUD with every icon shown, alone and under the window that a touch of it opens.
#include <benchmark/benchmark.h>

#include "bench/limits.h"
#include "engine/camera.h"
#include "engine/json.h"
#include "engine/layout.h"
#include "engine/picture_maker.h"
#include "engine/runtime.h"
#include "engine/ui/sprite.h"
#include "town/editing/ui_info.h"
#include "town/people/figures.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"

namespace
{

using namespace quillhaven;

// Its windows, balloons and toasts stay closed: they never come all at once.
bool isWindow(const Object& object)
{
    constexpr float largestIcon = 40'000; // what it covers
    const auto sprite = object.get<Sprite>();
    return object.get<UIinfo>() || (sprite && sprite->width * sprite->height > largestIcon);
}

void showIcons(Object& object)
{
    if (isWindow(object))
        return;
    object.setActive(true);
    for (const auto& child : object.children())
        showIcons(*child);
}

void frameOfHud(benchmark::State& state, const char* window)
{
    pictureMaker = drawFigure;
    Runtime game{{.width = 1920, .height = 1080}};
    instantiate(Layout::parse(R"({"name": "UI Root", "layer": "UI", "UIRoot": {},
                                  "children": [{"name": "Camera", "Camera": {"orthographic": true}}]})"),
                "bench", {});
    Object& hud = UiManager::Instance()->GetUiMainScript()->object();
    showIcons(hud);
    if (window)
        hud.child(window)->setActive(true);
    game.drawing = true;
    game.frame(0.02); // draws pictures and prints texts
    for (auto _ : state)
        game.frame(0.02);
}

BENCHMARK_CAPTURE(frameOfHud, full, nullptr);
BENCHMARK_CAPTURE(frameOfHud, underWindow, "UIPanelPopup");
const Limits hudLimits{{"frameOfHud/full", 8ms}, {"frameOfHud/underWindow", 20ms}};

} // namespace
