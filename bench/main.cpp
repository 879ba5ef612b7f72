// Runs benchmarks and prints what each takes beside its limit. Fails when one is over.
#include <algorithm>
#include <cstdio>
#include <map>
#include <regex>
#include <set>
#include <vector>

#include <benchmark/benchmark.h>

#include "bench/limits.h"

namespace
{

using Time = Limit::Time;

std::string toText(Time time)
{
    constexpr std::pair<const char*, double> units[] = {{"s", 1}, {"ms", 1e-3}, {"us", 1e-6}, {"ns", 1e-9}};
    const auto fits = [time](const auto& unit) { return time.count() >= unit.second; };
    const auto unit = std::min(std::ranges::find_if(units, fits), std::end(units) - 1);
    char text[32];
    std::snprintf(text, sizeof text, "%.3g %s", time.count() / unit->second, unit->first);
    return text;
}

// With helpers, the time of one processor says little.
Time timeOf(const benchmark::BenchmarkReporter::Run& run)
{
    const bool isReal = !run.run_name.time_type.empty();
    return Time((isReal ? run.real_accumulated_time : run.cpu_accumulated_time) / double(run.iterations));
}

class Report : public benchmark::BenchmarkReporter
{
public:
    bool isGood = true;

    bool knows(const std::string& name) const { return times_.contains(name) || memory_.contains(name); }

private:
    bool ReportContext(const Context& context) override
    {
        width_ = int(context.name_field_width);
        print("", "takes", "at most");
        return true;
    }

    // All runs of one benchmark. The quickest counts: others work on this machine, too.
    void ReportRuns(const std::vector<Run>& runs) override
    {
        const Run& first = runs.front();
        const std::string name = first.benchmark_name();
        if (first.run_type == Run::RT_Aggregate)
            return;
        if (const std::string& why = whyGivenUp(first); !why.empty())
        {
            isGood = false;
            return print(name, "failed", "", "  " + why);
        }
        const Time time = times_[name] = timeOf(*std::ranges::min_element(runs, {}, timeOf));
        for (const auto& [what, count] : first.counters)
            if (const Limit* most = findLimit(first.run_name.function_name + '/' + what))
                judgeMemory(*most, int(count));
        const Limit* limit = findLimit(name);
        if (!limit)
            return print(name, toText(time));
        const Time most = limit->twin.empty() ? limit->time : limit->times * times_[limit->twin];
        isGood = isGood && time <= most;
        print(name, toText(time), toText(most), time <= most ? "" : "  OVER");
    }

    void judgeMemory(const Limit& limit, int megabytes)
    {
        const bool isOver = megabytes > limit.megabytes;
        memory_.insert(limit.name);
        isGood = isGood && !isOver;
        print(limit.name, std::to_string(megabytes) + " MB", std::to_string(limit.megabytes) + " MB",
              isOver ? "  OVER" : "");
    }

    void print(const std::string& name, const std::string& time, const std::string& most = "",
               const std::string& remark = "") const
    {
        std::printf("%-*s %9s  %9s%s\n", width_, name.c_str(), time.c_str(), most.c_str(), remark.c_str());
        std::fflush(stdout);
    }

    int width_ = 0;
    std::map<std::string, Time> times_;
    std::set<std::string> memory_;
};

// Whoever is measured against a twin needs it.
std::string withTwins(std::string words)
{
    const std::regex wanted(words);
    for (const Limit& limit : allLimits())
        if (!words.empty() && !limit.twin.empty() && std::regex_search(limit.name, wanted))
            words += "|^" + limit.twin + "$";
    return words;
}

} // namespace

int main(int count, char** words)
{
    benchmark::Initialize(&count, words);
    Report report;
    const std::string wanted = benchmark::GetBenchmarkFilter();
    if (!benchmark::RunSpecifiedBenchmarks(&report, withTwins(wanted)))
        return 2;
    for (const Limit& limit : allLimits())
        if (wanted.empty() && !report.knows(limit.name))
        {
            std::printf("There is a limit for \"%s\", but no such benchmark.\n", limit.name.c_str());
            report.isGood = false;
        }
    return report.isGood ? 0 : 1;
}
