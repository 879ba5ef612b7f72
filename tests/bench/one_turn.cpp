#include "tests/bench/one_turn.h"

#include <algorithm>
#include <sstream>

#include <benchmark/benchmark.h>
#include <gtest/gtest.h>

#include "bench/limits.h"
#include "engine/report.h"

namespace
{

void setFlag(std::string flag)
{
    std::string program = "tests";
    char* words[] = {program.data(), flag.data(), nullptr};
    int count = 2;
    benchmark::Initialize(&count, words);
}

class FaultsOfBench : public benchmark::BenchmarkReporter
{
    bool ReportContext(const Context&) override { return true; }

    void ReportRuns(const std::vector<Run>& runs) override
    {
        for (const Run& run : runs)
        {
            EXPECT_EQ(whyGivenUp(run), "");
            for (const auto& [what, megabytes] : run.counters) // unlike times, the same everywhere
                if (const Limit* limit = findLimit(run.run_name.function_name + '/' + what))
                    EXPECT_LE(megabytes, limit->megabytes) << what;
        }
    }
};

class OneTurn : public testing::Test
{
public:
    explicit OneTurn(std::string name) : name_(std::move(name)) {}

private:
    void TestBody() override
    {
        setFlag("--benchmark_min_time=0");
        engine::takeReports();
        FaultsOfBench faults;
        EXPECT_EQ(benchmark::RunSpecifiedBenchmarks(&faults, '^' + name_ + '$'), 1u);
        EXPECT_EQ(engine::takeReports(), std::vector<std::string>());
    }

    const std::string name_;
};

} // namespace

void addBenches()
{
    FaultsOfBench reader;
    std::stringstream names, noNames;
    reader.SetOutputStream(&names);
    reader.SetErrorStream(&noNames);
    setFlag("--benchmark_list_tests=true");
    benchmark::RunSpecifiedBenchmarks(&reader, "all");
    setFlag("--benchmark_list_tests=false");
    for (std::string name; std::getline(names, name);)
    {
        std::string title = name;
        std::ranges::replace(title, ':', '_'); // which has a meaning in filters
        testing::RegisterTest("Benches", title.c_str(), nullptr, nullptr, __FILE__, __LINE__,
                              [name]() -> testing::Test* { return new OneTurn(name); });
    }
}
