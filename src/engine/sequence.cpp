#include "engine/sequence.h"

#include <algorithm>

#include "engine/classes.h"
#include "engine/report.h"
#include "engine/world.h"

namespace engine
{

void Sequence::Return::await_suspend(Handle ended) noexcept
{
    const promise_type& promise = ended.promise();
    if (promise.caller)
        sequences().continueIn(promise.run, promise.caller);
    else
        sequences().ended();
}

void Sequence::await_suspend(Handle caller)
{
    promise_type& promise = handle_.promise();
    promise.run = caller.promise().run;
    promise.caller = caller;
    sequences().continueIn(promise.run, handle_);
}

void Sequence::promise_type::unhandled_exception()
{
    sequences().fail(std::current_exception());
}

void Sequence::await_resume() const
{
    sequences().rethrow();
}

void Sequences::rethrow()
{
    if (error_)
        std::rethrow_exception(std::exchange(error_, nullptr));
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
        next_.emplace_back();
    }
    const uint32_t slot = freeSlots_.back();
    freeSlots_.pop_back();

    const Running run{slot, next_[slot].generation};
    next_[slot].part = sequence.handle_;
    sequence.handle_.promise().run = run;
    runs_[slot] = {std::move(sequence), &owner};
    owner.sequences_.push_back(run);
    ++live_;

    const Outer outer{current_, outer_};
    outer_ = &outer;
    resume(run);
    outer_ = outer.outer;
    current_ = outer.run;
    goesOn_ = lasts(outer.run) ? GoesOn::NextFrame : GoesOn::Later; // it may have been stopped meanwhile
    return run;
}

inline bool Sequences::goOn(Running run)
{
    current_ = run;
    goesOn_ = GoesOn::NextFrame;
    next_[run.slot].part.resume();
    return goesOn_ == GoesOn::NextFrame || settle(run);
}

void Sequences::continueIn(Running run, Sequence::Handle part)
{
    next_[run.slot].part = part;
    goesOn_ = GoesOn::AtOnce;
}

void Sequences::resume(Running run)
{
    if (goOn(run))
        freshFrames_.push_back(run);
}

// After a step of one that did not simply come to wait for the next frame. True when it does so after all.
bool Sequences::settle(Running id)
{
    while (goesOn_ == GoesOn::AtOnce)
    {
        goesOn_ = GoesOn::NextFrame;
        next_[id.slot].part.resume();
    }
    if (goesOn_ == GoesOn::NextFrame && lasts(id))
        return true;

    current_ = {};
    Run& run = runs_[id.slot];
    if (error_)
        guarded(run.owner->type().name + "'s sequence", [&] { rethrow(); });
    if (!lasts(id)) // stopped while it ran, so its frame had to stay till now
    {
        const Sequence gone = std::move(run.sequence);
        freeSlots_.push_back(id.slot);
    }
    else if (run.sequence.handle_.done())
        stop(id);
    return false;
}

bool Sequences::runs(Running run) const
{
    if (current_ == run)
        return true;
    for (const Outer* outer = outer_; outer; outer = outer->outer)
        if (outer->run == run)
            return true;
    return false;
}

void Sequences::stop(Running id)
{
    if (!lasts(id))
        return;
    Run& run = runs_[id.slot];
    ++next_[id.slot].generation;
    --live_;
    std::erase(run.owner->sequences_, id);
    if (id == current_)
        goesOn_ = GoesOn::Later;
    if (runs(id))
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

void Sequences::waitFrameEnd(Running run)
{
    goesOn_ = GoesOn::Later;
    frameEnd_.push_back(run);
}

void Sequences::waitTime(Running run, double length, bool real)
{
    goesOn_ = GoesOn::Later;
    Clock& clock = real ? realTime_ : gameTime_;
    const double now = real ? Time::clock : Time::game;
    clock.fresh.push_back({std::max(now, now + length), ++order_, run}); // a length that is no number ends at once
}

void Sequences::beginFrame()
{
    frames_.insert(frames_.end(), freshFrames_.begin(), freshFrames_.end());
    freshFrames_.clear();
    gameTime_.admit();
    realTime_.admit();
}

void Sequences::resumeDue()
{
    resumeTimed(gameTime_, Time::game);
    resumeTimed(realTime_, Time::clock);

    size_t kept = 0;
    for (const Running run : frames_)
        if (lasts(run) && goOn(run))
            frames_[kept++] = run;
    frames_.resize(kept);
    current_ = {};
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
    current_ = {};
}

void Sequences::resumeFrameEnd()
{
    for (const Running run : std::exchange(frameEnd_, {}))
        if (lasts(run))
            resume(run);
    current_ = {};
}

} // namespace engine
