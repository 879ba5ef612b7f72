// Loading 20 MB of rows, beside what the bare library needs for the same bytes: at most 1.3 times.
#include <benchmark/benchmark.h>

#include "data/table.h"

namespace
{

using namespace quillhaven;

struct Goods
{
    int index = 0, category = 0, price = 0, level = 0;
    std::string name, icon, desc;
    std::vector<std::array<int, 3>> needs;

    static void columns(Columns<Goods>& c)
    {
        c.field("index", &Goods::index);
        c.field("name", &Goods::name);
        c.field("category", &Goods::category);
        c.field("price", &Goods::price);
        c.field("icon", &Goods::icon);
        c.field("level", &Goods::level);
        c.field("needs", &Goods::needs);
        c.field("desc", &Goods::desc);
    }
};

std::string makeRows()
{
    Json rows = Json::array();
    for (int row = 0; row < 200'000; ++row)
        rows.push_back({row,
                        "goods " + std::to_string(row),
                        row % 5,
                        std::to_string(row * 3),
                        "icon_goods",
                        row % 50,
                        {{5, row, 2}, {1, 0, 300}},
                        "what a player reads about it"});
    return rows.dump();
}

const std::string text = makeRows();

void LoadTable(benchmark::State& state)
{
    for (auto _ : state)
    {
        Table<Goods> goods({"goods", &Goods::index});
        goods.loadText(text);
        if (goods.size() != 200'000)
            state.SkipWithError("not loaded");
    }
    state.SetBytesProcessed(state.iterations() * text.size());
}
BENCHMARK(LoadTable)->Unit(benchmark::kMillisecond);

void ParseWithBareLibrary(benchmark::State& state)
{
    for (auto _ : state)
        benchmark::DoNotOptimize(Json::parse(text));
    state.SetBytesProcessed(state.iterations() * text.size());
}
BENCHMARK(ParseWithBareLibrary)->Unit(benchmark::kMillisecond);

} // namespace
