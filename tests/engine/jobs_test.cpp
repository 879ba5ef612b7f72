#include <gtest/gtest.h>

#include "engine/jobs.h"

#include <atomic>

#include "engine/classes.h"
#include "engine/report.h"
#include "engine/runtime.h"

namespace
{

using namespace engine;

void await(Jobs& jobs, const std::shared_ptr<const Job>& job)
{
    while (!job->done())
        jobs.poll();
}

TEST(Jobs, ACompletionTakesTheResultOnTheMainThreadWhenPolled)
{
    Jobs jobs;
    std::thread::id worker, completer;
    std::unique_ptr<int> rows;
    const auto work = [&worker] {
        worker = std::this_thread::get_id();
        return std::make_unique<int>(7);
    };
    const auto job = jobs.run("rows", work, [&](std::unique_ptr<int> result) {
        completer = std::this_thread::get_id();
        rows = std::move(result);
    });
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    EXPECT_FALSE(job->done());

    await(jobs, job);
    EXPECT_FALSE(job->failed());
    EXPECT_EQ(*rows, 7);
    EXPECT_EQ(completer, std::this_thread::get_id());
    EXPECT_NE(worker, completer);
}

TEST(Jobs, AnExceptionInWorkOrCompletionIsReportedAndFailsOnlyThatJob)
{
    Jobs jobs;
    takeReports();
    bool completed = false;
    const auto broken = [](auto...) -> int { throw std::runtime_error("row 3 has no index"); };
    const auto complete = [&](int) { completed = true; };

    const auto badWork = jobs.run("levelup", broken, complete);
    await(jobs, badWork);
    EXPECT_TRUE(badWork->failed());
    EXPECT_FALSE(completed);

    const auto badCompletion = jobs.run(
        "coupon", [] { return 1; }, broken);
    await(jobs, badCompletion);
    EXPECT_TRUE(badCompletion->failed());

    const auto good = jobs.run(
        "material", [] { return 1; }, complete);
    await(jobs, good);
    EXPECT_FALSE(good->failed());
    EXPECT_TRUE(completed);
    EXPECT_EQ(takeReports(), (std::vector<std::string>{"levelup: row 3 has no index", "coupon: row 3 has no index"}));
}

TEST(Jobs, ASequenceWaitsForASetOfThem)
{
    struct Loader : Component
    {
        std::vector<std::shared_ptr<const Job>> tables;
        int loaded = 0;
        std::string told;

        Sequence Load()
        {
            for (const auto& table : tables)
                co_await finished(table);
            told = std::to_string(loaded) + " tables loaded";
        }
    };
    Runtime game{{}};
    Loader& loader = world().create("loader").add<Loader>();
    Jobs jobs;
    for (int length : {30, 0, 10})
    {
        const auto work = [length] {
            std::this_thread::sleep_for(std::chrono::milliseconds(length));
            return 1;
        };
        loader.tables.push_back(jobs.run("table", work, [&loader](int count) { loader.loaded += count; }));
    }
    loader.start(loader.Load());
    while (loader.told.empty())
    {
        jobs.poll();
        game.frame(0.1);
    }
    EXPECT_EQ(loader.told, "3 tables loaded");
}

TEST(Jobs, EndingDropsTheJobsThatStillWait)
{
    constexpr int count = 10'000;
    std::atomic<int> worked = 0;
    {
        Jobs jobs;
        for (int i = 0; i < count; ++i)
        {
            const auto work = [&worked] {
                std::this_thread::sleep_for(std::chrono::milliseconds(1));
                return ++worked;
            };
            jobs.run("a row", work, [](int) { FAIL() << "nobody polls any more"; });
        }
    }
    EXPECT_LT(worked, count);
}

} // namespace
