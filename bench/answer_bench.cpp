// Decoding a 1 MB answer, beside what the bare library needs for the same bytes.
#include <benchmark/benchmark.h>

#include "bench/limits.h"
#include "engine/answer.h"
#include "engine/json.h"

namespace
{

using namespace engine;

// Rows like those of a market or a friends' list.
std::string makeAnswer()
{
    Json data = Json::array();
    for (int row = 0; row < 14'000; ++row)
        data.push_back({10'000'000 + row,
                        "player " + std::to_string(row),
                        row % 50,
                        "261223004637",
                        "",
                        {row % 7, row * 100, "a longer text, as players write it"}});
    return toMessagePack({{"mode", "soclist"}, {"pong", {7, 0}}, {"retcd", 0}, {"data", data}});
}

const std::string& answerBytes()
{
    static const std::string bytes = makeAnswer();
    return bytes;
}

void DecodeAnswer(benchmark::State& state)
{
    for (auto _ : state)
        benchmark::DoNotOptimize(decodeAnswer(answerBytes()));
}

void DecodeWithBareLibrary(benchmark::State& state)
{
    for (auto _ : state)
        benchmark::DoNotOptimize(Json::from_msgpack(answerBytes()));
}

BENCHMARK(DecodeWithBareLibrary);
BENCHMARK(DecodeAnswer);
const Limits answerLimits{{"DecodeAnswer", 0.5, "DecodeWithBareLibrary"}};

} // namespace
