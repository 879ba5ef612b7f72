// What benchmarks may take at most: a time, or so many times as long as a twin, which stands before them.
//
//     BENCHMARK(ParseWithBareLibrary);
//     BENCHMARK(LoadTable);
//     const Limits limits{{"LoadTable", 1.3, "ParseWithBareLibrary"}, {"frameOfHud/full", 8ms}};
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

    std::string name;
    Time time{};
    double times = 0;
    std::string twin;
};

struct Limits
{
    Limits(std::initializer_list<Limit>);
};

std::vector<Limit>& allLimits();
