/*
 * Worker threads take waiting jobs from a queue and run their work; poll() later runs the
 * completions on the thread that calls it. A job goes from waiting_ through serve() to worked_,
 * and one mutex guards both lists and the working_ count. It is let go while work or a completion
 * runs, so either may start further jobs.
 */
#include "engine/jobs.h"

#include <algorithm>

#include "engine/report.h"

namespace engine
{

Jobs::Jobs()
{
    const unsigned cores = std::thread::hardware_concurrency();
    // A core count of 0, which means unknown, still gives one worker; 8 cores give 7.
    for (unsigned count = std::max(cores, 2u) - 1; count > 0; --count)
        workers_.emplace_back([this](std::stop_token stop) { serve(stop); });
}

Jobs::~Jobs()
{
    // All are told to stop before the first is joined, which happens as workers_ is destroyed.
    for (std::jthread& worker : workers_)
        worker.request_stop();
}

void Jobs::queue(std::shared_ptr<Job> job)
{
    {
        std::lock_guard lock(mutex_);
        waiting_.push_back(std::move(job));
    }
    wake_.notify_one();
}

void Jobs::serve(std::stop_token stop)
{
    std::unique_lock lock(mutex_);
    while (wake_.wait(lock, stop, [this] { return !waiting_.empty(); }) && !stop.stop_requested())
    {
        auto job = std::move(waiting_.front());
        waiting_.pop_front();
        ++working_;
        lock.unlock();
        try
        {
            job->work();
        }
        catch (...)
        {
            job->error_ = std::current_exception();
        }
        lock.lock();
        worked_.push_back(std::move(job));
        --working_;
    }
}

bool Jobs::busy()
{
    std::lock_guard lock(mutex_);
    return working_ > 0 || !waiting_.empty();
}

void Jobs::poll()
{
    std::vector<std::shared_ptr<Job>> due;
    {
        std::lock_guard lock(mutex_);
        due.swap(worked_);
    }
    for (const auto& job : due)
    {
        // Set ahead, so that a throw below leaves it standing.
        job->failed_ = true;
        guarded(job->name_, [&job] {
            if (job->error_)
                std::rethrow_exception(job->error_);
            job->complete();
            job->failed_ = false;
        });
        job->done_ = true;
    }
}

} // namespace engine
