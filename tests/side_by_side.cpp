#include "tests/side_by_side.h"

#include <algorithm>
#include <cstring>
#include <functional>
#include <iostream>
#include <limits>
#include <map>
#include <memory>
#include <regex>

#include <sched.h>
#include <sys/prctl.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <gtest/gtest.h>

namespace
{

constexpr unsigned mostSeconds = 900; // for one test

struct Test
{
    std::string name, parameter, feature;
    bool isPlayed;
};

// The folder of its source, in tests/ or in tests/play/.
std::string featureOf(const std::string& file)
{
    std::smatch found;
    return std::regex_search(file, found, std::regex("tests/(?:play/)?([^/]+)/")) ? found.str(1) : "";
}

// Whatever was changed, it may need a column or a language that nobody has thought of.
bool namesWhatContentLacks(const Test& test)
{
    return test.name.starts_with("AllTables.") || test.name.starts_with("Texts.");
}

// Those that play come first: they take longest, and at the end all cores should have something to do.
std::vector<Test> findTests()
{
    std::vector<Test> tests;
    const auto& all = *testing::UnitTest::GetInstance();
    for (int i = 0; i < all.total_test_suite_count(); ++i)
        for (int j = 0; j < all.GetTestSuite(i)->total_test_count(); ++j)
        {
            const testing::TestInfo& test = *all.GetTestSuite(i)->GetTestInfo(j);
            const std::string name = test.test_suite_name() + ("." + std::string(test.name()));
            if (name.find("DISABLED_") == name.npos)
                tests.push_back({name, test.value_param() ? test.value_param() : "", featureOf(test.file()),
                                 std::strstr(test.file(), "tests/play/") != nullptr});
        }
    std::stable_partition(tests.begin(), tests.end(), std::mem_fn(&Test::isPlayed));
    return tests;
}

// A test's game and server wait for one another: on one core they needn't wake others, and a second test fills the
// gaps.
std::vector<int> findPlaces()
{
    cpu_set_t usable;
    sched_getaffinity(0, sizeof usable, &usable);
    std::vector<int> places;
    for (int core = 0; core < 2 * CPU_SETSIZE; ++core)
        if (CPU_ISSET(core % CPU_SETSIZE, &usable))
            places.push_back(core % CPU_SETSIZE);
    return places;
}

struct Running
{
    const Test* test;
    int core;
    std::unique_ptr<FILE, int (*)(FILE*)> output{std::tmpfile(), std::fclose};
};

[[noreturn]] void runAlone(const Running& running, int (*run)())
{
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    alarm(mostSeconds);
    cpu_set_t own;
    CPU_ZERO(&own);
    CPU_SET(running.core, &own);
    sched_setaffinity(0, sizeof own, &own);
    dup2(fileno(running.output.get()), STDOUT_FILENO);
    dup2(STDOUT_FILENO, STDERR_FILENO);
    testing::GTEST_FLAG(filter) = running.test->name;
    const bool hasPassed = run() == 0 && testing::UnitTest::GetInstance()->test_to_run_count() == 1;
    std::exit(!hasPassed);
}

void show(const Running& failed, int status)
{
    std::rewind(failed.output.get());
    for (int letter; (letter = std::fgetc(failed.output.get())) != EOF;)
        std::cout.put(char(letter));
    std::cout << failed.test->name << ' ' << failed.test->parameter << " has failed"
              << (WIFSIGNALED(status) ? std::string(": ") + strsignal(WTERMSIG(status)) : "") << std::endl;
}

// Each has passed if `run`, which sees no other test, answers 0 in time. None begins after `end`.
int runTests(const std::vector<Test>& tests, std::time_t end, int (*run)())
{
    std::vector<int> places = findPlaces();
    std::map<pid_t, Running> running;
    std::multimap<long, std::string, std::greater<>> secondsOfWork;
    std::vector<std::string> failed;
    size_t begun = 0, ended = 0;
    while (true)
    {
        for (; begun < tests.size() && !places.empty() && std::time(nullptr) < end; ++begun, places.pop_back())
        {
            Running one{&tests[begun], places.back()};
            const pid_t process = fork();
            if (process < 0)
                throw std::runtime_error("there is no room for another process");
            if (process == 0)
                runAlone(one, run);
            running.emplace(process, std::move(one));
        }
        if (running.empty())
            break;
        int status = 0;
        rusage used{};
        const auto one = running.extract(wait4(-1, &status, 0, &used));
        if (!one) // a container's first process inherits what tests have left
            continue;
        secondsOfWork.emplace(used.ru_utime.tv_sec + used.ru_stime.tv_sec, one.mapped().test->name);
        places.push_back(one.mapped().core);
        if (status != 0)
        {
            show(one.mapped(), status);
            failed.push_back(one.mapped().test->name);
        }
        if (++ended % 100 == 0 || running.empty())
            std::cout << ended - failed.size() << " of " << ended << " tests have passed" << std::endl;
    }
    for (size_t place = 0; const auto& [seconds, name] : secondsOfWork)
        if (place++ < 10 && seconds > 1)
            std::cout << "    " << name << " took " << seconds << " s of work" << std::endl;
    if (begun < tests.size())
        std::cout << tests.size() - begun << " more wait for another commit" << std::endl;
    for (const std::string& name : failed)
        std::cout << "    ./test " << name << std::endl;
    return tests.empty() || !failed.empty();
}

} // namespace

int runSideBySide(const std::string& word, int (*run)())
{
    std::vector<Test> tests = findTests();
    const auto isWanted = [wanted = std::regex(word)](const Test& test) {
        return std::regex_search(test.name + "/" + test.parameter, wanted);
    };
    if (std::ranges::none_of(tests, isWanted))
    {
        std::cout << "No test has \"" << word << "\" in its name." << std::endl;
        return 1;
    }
    std::erase_if(tests, [&](const Test& test) { return !isWanted(test) && !namesWhatContentLacks(test); });
    return runTests(tests, std::numeric_limits<std::time_t>::max(), run);
}

int runLatest(const std::vector<std::string>& features, size_t commit, std::time_t end, int (*run)())
{
    constexpr size_t parts = 4;
    const auto turnOf = [&](const Test& test) {
        const bool isDue = std::hash<std::string>()(test.name) % parts == commit % parts;
        return isDue ? 0 : 1 + std::ranges::find(features, test.feature) - features.begin();
    };
    std::vector<Test> tests = findTests();
    std::erase_if(tests, [&](const Test& test) { return turnOf(test) > std::ssize(features); });
    std::ranges::stable_sort(tests, {}, turnOf);
    return runTests(tests, end, run);
}
