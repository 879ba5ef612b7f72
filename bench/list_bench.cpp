// Scrolling a list: its length must not matter.
#include <benchmark/benchmark.h>

#include "bench/limits.h"
#include "engine/json.h"
#include "engine/layout.h"
#include "engine/runtime.h"
#include "engine/text.h"
#include "engine/ui/label.h"
#include "ui/widgets/vk_scroll.h"

namespace
{

using namespace quillhaven;

struct Numbers : VKScroll
{
    void itemCustom(Object& row, int index) override { row.get<Label>()->text = toText(index); }

    static void describe(Class<Numbers> c) { c.base<VKScroll>(); }
};

void scrollList(benchmark::State& state)
{
    Runtime game{{}};
    const auto window = instantiate(Layout::parse(R"({
        "Panel": {"clips": true, "clipSize": [600, 700]}, "ScrollView": {"movement": "Vertical"},
        "children": [{"name": "Rows"}]})"),
                                    "bench", nullptr);
    Numbers& list = window->child("Rows")->add<Numbers>();
    for (int i = 0; i < 10; ++i)
        world().create("row", list.object()).add<Label>();
    const int rows = int(state.range(0));
    list.ShowRows(rows);

    const float end = float(rows * list.itemSize - 700);
    float way = 40;
    for (auto _ : state)
    {
        const float next = window->position().y + way;
        if (next < 0 || next > end)
            way = -way;
        window->get<ScrollView>()->move({0, way});
    }
}

BENCHMARK(scrollList)->Arg(50)->Arg(10'000);
const Limits listLimits{{"scrollList/50", 1us}, {"scrollList/10000", 1.5, "scrollList/50"}};

} // namespace
