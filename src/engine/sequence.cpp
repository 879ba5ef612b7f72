#include "engine/sequence.h"

#include <algorithm>

#include "engine/classes.h"
#include "engine/report.h"
#include "engine/world.h"

namespace engine
{

std::coroutine_handle<> Sequence::Return::await_suspend(Handle ended) noexcept
{
    const promise_type& promise = ended.promise();
    if (!promise.caller)
        return std::noop_coroutine();
    promise.root->leaf = promise.caller;
    return promise.caller;
}

Sequence::Handle Sequence::await_suspend(Handle caller)
{
    promise_type& promise = handle_.promise();
    promise.root = caller.promise().root;
    promise.caller = caller;
    promise.root->leaf = handle_;
    return handle_;
}

bool Running::lasts() const
{
    return sequences().lasts(*this);
}

void Running::stop()
{
    sequences().stop(*this);
}

Running Sequences::start(Sequence sequence, Component& owner)
{
    if (!owner.object().active())
        return {};
    if (freeSlots_.empty())
    {
        freeSlots_.push_back(uint32_t(runs_.size()));
        runs_.emplace_back();
    }
    const uint32_t slot = freeSlots_.back();
    freeSlots_.pop_back();

    Run& run = runs_[slot];
    const Running id{slot, run.generation};
    auto& promise = sequence.handle_.promise();
    promise.run = id;
    promise.leaf = sequence.handle_;
    run.sequence = std::move(sequence);
    run.owner = &owner;
    owner.sequences_.push_back(id);
    ++live_;
    resume(id);
    return id;
}

void Sequences::resume(Running id)
{
    // Starting others may move the runs, so nothing is kept by reference over the call.
    const Sequence::Handle handle = runs_[id.slot].sequence.handle_;
    runs_[id.slot].running = true;
    handle.promise().leaf.resume();
    runs_[id.slot].running = false;

    if (!lasts(id)) // stopped itself: its frame could not go while it ran
    {
        runs_[id.slot].sequence = {};
        freeSlots_.push_back(id.slot);
    }
    else if (handle.done())
    {
        if (const auto error = handle.promise().error)
            guarded(runs_[id.slot].owner->type().name + "'s sequence", [&] { std::rethrow_exception(error); });
        stop(id);
    }
}

void Sequences::stop(Running id)
{
    if (!lasts(id))
        return;
    Run& run = runs_[id.slot];
    ++run.generation;
    --live_;
    std::erase_if(run.owner->sequences_, [id](Running other) { return other.slot == id.slot; });
    if (run.running)
        return;
    const Sequence gone = std::move(run.sequence); // its locals may start or stop others
    freeSlots_.push_back(id.slot);
}

void Sequences::Clock::admit()
{
    for (const Timed& wait : fresh)
    {
        waiting.push_back(wait);
        std::push_heap(waiting.begin(), waiting.end());
    }
    fresh.clear();
}

void Sequences::waitTime(Running run, double length, bool real)
{
    Clock& clock = real ? realTime_ : gameTime_;
    clock.fresh.push_back({(real ? Time::clock : Time::game) + length, ++order_, run});
}

void Sequences::beginFrame()
{
    due_.swap(freshFrames_);
    gameTime_.admit();
    realTime_.admit();
    conditions_.insert(conditions_.end(), freshConditions_.begin(), freshConditions_.end());
    freshConditions_.clear();
}

void Sequences::resumeDue()
{
    resumeTimed(gameTime_, Time::game);
    resumeTimed(realTime_, Time::clock);
    std::erase_if(conditions_,
                  [this](const Conditional& wait)
                  {
                      if (!lasts(wait.run))
                          return true;
                      bool holds = false;
                      guarded("a sequence's condition", [&] { holds = wait.condition.ready(wait.condition.subject); });
                      if (holds)
                          due_.push_back(wait.run);
                      return holds;
                  });
    resumeAll(due_);
}

void Sequences::resumeTimed(Clock& clock, double now)
{
    while (!clock.waiting.empty() && clock.waiting.front().due <= now)
    {
        std::pop_heap(clock.waiting.begin(), clock.waiting.end());
        const Running run = clock.waiting.back().run;
        clock.waiting.pop_back();
        if (lasts(run))
            resume(run);
    }
}

void Sequences::resumeFrameEnd()
{
    std::vector<Running> now;
    now.swap(frameEnd_);
    resumeAll(now);
}

void Sequences::resumeAll(std::vector<Running>& runs)
{
    for (const Running run : runs)
        if (lasts(run))
            resume(run);
    runs.clear();
}

} // namespace engine
