// Long calculations beside the frames: a job works on a worker thread, its completion takes the result on the main
// thread in a later frame.
//
//     jobs.run("material", [text] { return ReadMaterials(text); },
//              [this](std::vector<s_Material> rows) { materialAllData = std::move(rows); });
//
// The work is a pure function: it owns what it reads and touches no manager. Whoever waits keeps the job; a set of jobs
// is awaited one after the other:
//
//     for (const auto& job : tables)
//         co_await finished(job);
#pragma once

#include <condition_variable>
#include <deque>
#include <exception>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <thread>
#include <vector>

namespace engine
{

class Job
{
public:
    virtual ~Job() = default;

    bool done() const { return done_; }     // the completion has run, or the job has failed
    bool failed() const { return failed_; } // work or completion threw, which was reported

protected:
    explicit Job(std::string name) : name_(std::move(name)) {}

private:
    friend class Jobs;

    virtual void work() = 0;
    virtual void complete() = 0;

    std::string name_;
    std::exception_ptr error_; // thrown by the work
    bool done_ = false, failed_ = false;
};

class Jobs
{
public:
    Jobs();  // a worker for each core but the one that draws
    ~Jobs(); // waits for the jobs at work and drops the others; no completion runs any more

    template <class Work, class Completion>
    std::shared_ptr<const Job> run(std::string name, Work work, Completion completion);

    void poll(); // once a frame: runs the completions that are due
    bool busy(); // a worker has something to do

private:
    void queue(std::shared_ptr<Job>);
    void serve(std::stop_token);

    std::mutex mutex_;
    std::condition_variable_any wake_;
    std::deque<std::shared_ptr<Job>> waiting_;
    std::vector<std::shared_ptr<Job>> worked_;
    int working_ = 0;
    std::vector<std::jthread> workers_;
};

template <class Work, class Completion>
std::shared_ptr<const Job> Jobs::run(std::string name, Work work, Completion completion)
{
    struct Typed : Job
    {
        std::optional<Work> calculation;
        std::optional<std::invoke_result_t<Work&>> result;
        Completion completion;

        Typed(std::string name, Work work, Completion completion)
            : Job(std::move(name)), calculation(std::move(work)), completion(std::move(completion))
        {}
        void work() override
        {
            result = (*calculation)();
            calculation.reset(); // what it has read may be large: freeing it is work, too
        }
        void complete() override { completion(std::move(*result)); }
    };
    auto job = std::make_shared<Typed>(std::move(name), std::move(work), std::move(completion));
    queue(job);
    return job;
}

Jobs& jobs();

} // namespace engine
