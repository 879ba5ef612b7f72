// Scrolling through a guest book: how much was ever written there must not matter.
#include <benchmark/benchmark.h>

#include "bench/limits.h"
#include "engine/json.h"
#include "engine/layout.h"
#include "engine/runtime.h"
#include "social/guest_book/ui_panel_guest_book.h"
#include "ui/open_screen.h"

namespace
{

using namespace quillhaven;

void readGuestBook(benchmark::State& state)
{
    Runtime game{{}};
    instantiate(Layout::parse(R"({"name": "UI Root", "layer": "UI", "UIRoot": {},
                                  "children": [{"name": "Camera", "Camera": {"orthographic": true}}]})"),
                "bench", {});
    GuestBookScroll& list = *OpenScreen<UIPanelGuestBook>()->object().getBelow<GuestBookScroll>().front();
    c_GuestBookMessage::List notes;
    for (int i = 0; i < state.range(0); ++i)
    {
        notes.push_back(std::make_shared<c_GuestBookMessage>());
        notes.back()->comments = "What a fine day for a walk. Number " + std::to_string(i);
    }
    list.StartItemList(notes);
    float way = 40;
    for (auto _ : state)
    {
        const float next = list.mPanel->object().position().y + way;
        if (next < 0 || next > 6000)
            way = -way;
        list.mScroll->move({0, way});
        game.frame(0.02);
    }
}

BENCHMARK(readGuestBook)->Arg(50)->Arg(10'000);
const Limits guestBookLimits{{"readGuestBook/10000", 1.1, "readGuestBook/50"}};

} // namespace
