// Loading 20 MB of rows, beside what the bare library needs for the same bytes. And all tables of the game on the
// workers, beside one thread.
#include <benchmark/benchmark.h>
#include <filesystem>

#include "bench/limits.h"
#include "data/table.h"
#include "data/table_reading.h"
#include "engine/jobs.h"
#include "engine/runtime.h"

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
        c.fields<&Goods::index, &Goods::name, &Goods::category, &Goods::price, &Goods::icon, &Goods::level,
                 &Goods::needs, &Goods::desc>();
    }
};

std::string makeRows(int count)
{
    Json rows = Json::array();
    for (int row = 0; row < count; ++row)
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

const std::string& manyRows()
{
    static const std::string text = makeRows(200'000);
    return text;
}

void LoadTable(benchmark::State& state)
{
    for (auto _ : state)
    {
        Table<Goods> goods({"goods", &Goods::index});
        goods.loadText(manyRows());
        if (goods.size() != 200'000)
            state.SkipWithError("not loaded");
    }
}

void ParseWithBareLibrary(benchmark::State& state)
{
    for (auto _ : state)
        benchmark::DoNotOptimize(Json::parse(manyRows()));
}

class AllTables : public benchmark::Fixture
{
public:
    void SetUp(benchmark::State&) override
    {
        content = std::filesystem::temp_directory_path() / "quillhaven_table_bench";
        Folder(content / "tables").write("goods.json", makeRows(1500));
        game = std::make_unique<Runtime>(RuntimeSettings{.contentFolder = content});
        for (int i = 0; i < 130; ++i)
            tables.push_back(std::make_unique<Table<Goods>>(TableForm<Goods>{"goods", &Goods::index}));
    }
    void TearDown(benchmark::State&) override
    {
        tables.clear();
        game.reset();
        std::filesystem::remove_all(content);
    }

protected:
    std::filesystem::path content;
    std::unique_ptr<Runtime> game;
    std::vector<std::unique_ptr<AnyTable>> tables;
};

BENCHMARK_DEFINE_F(AllTables, OnWorkers)(benchmark::State& state)
{
    for (auto _ : state)
    {
        std::vector<std::shared_ptr<const Job>> loads;
        for (const auto& table : tables)
            loads.push_back(table->loadOnWorker());
        for (const auto& load : loads)
            while (!load->done())
                game->jobs.poll();
    }
}

BENCHMARK_DEFINE_F(AllTables, OnOneThread)(benchmark::State& state)
{
    for (auto _ : state)
        for (const auto& table : tables)
            table->load();
}

BENCHMARK(ParseWithBareLibrary);
BENCHMARK(LoadTable);
BENCHMARK_REGISTER_F(AllTables, OnOneThread)->UseRealTime();
BENCHMARK_REGISTER_F(AllTables, OnWorkers)->UseRealTime();
const Limits tableLimits{{"LoadTable", 1.3, "ParseWithBareLibrary"},
                         {"AllTables/OnWorkers/real_time", 1, "AllTables/OnOneThread/real_time"}};

} // namespace
