#include "tests/side_by_side.h"

#include <algorithm>
#include <cstdio>
#include <iostream>
#include <map>
#include <memory>
#include <regex>
#include <vector>

#include <sched.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <gtest/gtest.h>

namespace
{

constexpr unsigned mostSeconds = 900; // for a test

struct Test
{
    std::string name, shownName;
    bool isPlayed; // these take longest
};

std::vector<Test> findTests(const std::string& word)
{
    std::vector<Test> tests;
    const auto& all = *testing::UnitTest::GetInstance();
    for (int i = 0; i < all.total_test_suite_count(); ++i)
        for (int j = 0; j < all.GetTestSuite(i)->total_test_count(); ++j)
        {
            const testing::TestInfo& test = *all.GetTestSuite(i)->GetTestInfo(j);
            const std::string name = test.test_suite_name() + ("." + std::string(test.name()));
            const std::string shown = name + (test.value_param() ? " " + std::string(test.value_param()) : "");
            if (name.find("DISABLED_") == name.npos && std::regex_search(shown, std::regex(word)))
                tests.push_back({name, shown, std::string_view(test.file()).find("tests/play/") != std::string::npos});
        }
    std::ranges::stable_partition(tests, &Test::isPlayed);
    return tests;
}

std::vector<int> findCores()
{
    cpu_set_t usable;
    sched_getaffinity(0, sizeof usable, &usable);
    std::vector<int> cores;
    for (int core = 0; core < CPU_SETSIZE; ++core)
        if (CPU_ISSET(core, &usable))
            cores.push_back(core);
    return cores;
}

using File = std::unique_ptr<FILE, int (*)(FILE*)>;

struct Running
{
    const Test* test;
    int core;
    File output{std::tmpfile(), std::fclose};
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
    std::exit(run());
}

void show(FILE* output)
{
    std::rewind(output);
    for (int letter; (letter = std::fgetc(output)) != EOF;)
        std::cout.put(char(letter));
}

} // namespace

int runSideBySide(const std::string& word, int (*run)())
{
    const std::vector<Test> tests = findTests(word);
    std::vector<int> cores = findCores();
    std::map<pid_t, Running> running;
    std::vector<std::string> failed;
    size_t ended = 0;
    for (auto next = tests.begin(); ended < tests.size();)
    {
        for (; next != tests.end() && !cores.empty(); ++next, cores.pop_back())
        {
            Running one{&*next, cores.back()};
            std::cout.flush(); // or both say it
            const pid_t process = fork();
            if (process == 0)
                runAlone(one, run);
            running.emplace(process, std::move(one));
        }
        int status = 0;
        const auto one = running.extract(wait(&status));
        const auto& [test, core, output] = one.mapped();
        cores.push_back(core);
        if (status != 0)
        {
            show(output.get());
            std::cout << test->shownName << " has failed" << (WIFSIGNALED(status) ? strsignal(WTERMSIG(status)) : "")
                      << "\n\n";
            failed.push_back(test->shownName);
        }
        if (++ended % 100 == 0)
            std::cout << ended << " of " << tests.size() << " tests have run" << std::endl;
    }
    std::cout << tests.size() - failed.size() << " of " << tests.size() << " tests have passed\n";
    for (const std::string& name : failed)
        std::cout << "    ./test '" << name << "'\n";
    return tests.empty() || !failed.empty();
}
