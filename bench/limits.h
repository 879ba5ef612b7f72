// What benchmarks may take at most: a time, or so many times as long as a twin, which stands before them. Where a
// counter has a limit, it counts megabytes.
//
//     BENCHMARK(ParseWithBareLibrary);
//     BENCHMARK(LoadTable);
//     const Limits limits{{"LoadTable", 1.3, "ParseWithBareLibrary"}, {"frameOfHud/full", 8ms}, {"Memory/town", 90}};
//
// Leave room: what goes over should be a slip, not a busy machine.
#pragma once

#include <chrono>
#include <initializer_list>
#include <string>
#include <vector>

using namespace std::chrono_literals;

struct Limit
{
    using Time = std::chrono::duration<double>;

    Limit(std::string name, Time time) : name(std::move(name)), time(time) {}
    Limit(std::string name, double times, std::string twin) : name(std::move(name)), times(times), twin(std::move(twin))
    {}
    Limit(std::string name, int megabytes) : name(std::move(name)), megabytes(megabytes) {}

    std::string name;
    Time time{};
    double times = 0;
    std::string twin;
    int megabytes = 0;
};

struct Limits
{
    Limits(std::initializer_list<Limit>);
};

std::vector<Limit>& allLimits();
const Limit* findLimit(const std::string& name);

// Why a run was given up, or nothing: the library's versions have two names for it.
const std::string& whyGivenUp(const auto& run)
{
    if constexpr (requires { run.error_message; })
        return run.error_message;
    else
        return run.skip_message;
}
