// Timed sequences: what the game does over time, written as its steps in order.
//
//     Sequence Shop::Open()
//     {
//         door->Swing();
//         co_await seconds(0.3);
//         keeper->Greet();
//     }
//
// A component starts a sequence and owns it: it ends when the component's object, or one above it, is hidden or
// destroyed. It runs at once up to its first wait. Pass arguments by value: the caller is gone when the sequence goes
// on.
#pragma once

#include <coroutine>
#include <cstdint>
#include <exception>
#include <utility>
#include <vector>

namespace engine
{

class Component;
class Sequences;

// A started sequence. Copies mean the same run; once it has ended they mean nothing, and stopping does nothing.
struct Running
{
    uint32_t slot = 0, generation = 0;

    bool operator==(const Running&) const = default;
    bool lasts() const;
    void stop();
};

class [[nodiscard]] Sequence
{
public:
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    struct Return
    {
        bool await_ready() noexcept { return false; }
        void await_suspend(Handle) noexcept;
        void await_resume() noexcept {}
    };

    struct promise_type
    {
        Running run;   // the started sequence that this one is, or is a part of
        Handle caller; // which goes on when this one ends

        Sequence get_return_object() { return Sequence(Handle::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        Return final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception();
    };

    Sequence() = default;
    Sequence(Sequence&& other) noexcept : handle_(std::exchange(other.handle_, {})) {}
    Sequence& operator=(Sequence&& other) noexcept
    {
        std::swap(handle_, other.handle_);
        return *this;
    }
    ~Sequence()
    {
        if (handle_)
            handle_.destroy(); // and with it the sequence that it waits for
    }

    // co_await another sequence: it runs as a part of this one.
    bool await_ready() const { return false; }
    void await_suspend(Handle caller);
    void await_resume() const;

private:
    friend Sequences;

    explicit Sequence(Handle handle) : handle_(handle) {}

    Handle handle_;
};

class Sequences
{
public:
    Sequences() = default;
    Sequences(const Sequences&) = delete;

    Running start(Sequence, Component& owner);
    void stop(Running);
    bool lasts(Running run) const { return next_[run.slot].generation == run.generation; }
    Component& ownerOf(Running run) const { return *runs_[run.slot].owner; } // while it lasts
    size_t count() const { return live_; }

    void beginFrame();     // a wait that begins from now on lasts into the next frame
    void resumeDue();      // those whose wait is over
    void resumeFrameEnd(); // those that waited for the drawing

    // Called by the waits below.
    void waitFrameEnd(Running);
    void waitTime(Running, double length, bool real);

    void continueIn(Running, Sequence::Handle part); // at once
    void ended() { goesOn_ = GoesOn::Later; }
    void fail(std::exception_ptr error) { error_ = std::move(error); }
    void rethrow(); // what ended the last sequence, if anything did

private:
    // Looked at for each resumption, so kept small and apart from the rest.
    struct Next
    {
        Sequence::Handle part; // the innermost sequence, which goes on next
        uint32_t generation = 1;
    };
    struct Run
    {
        Sequence sequence;
        Component* owner = nullptr;
    };
    struct Timed
    {
        double due;
        uint64_t order; // equal times end in the order in which they began
        Running run;

        bool operator<(const Timed& other) const { return due != other.due ? due > other.due : order > other.order; }
    };

    struct Clock
    {
        std::vector<Timed> fresh, waiting; // the second is a heap with the next one in front

        void admit();
    };

    struct Outer // one that started the running one, and so runs, too
    {
        Running run;
        const Outer* outer;
    };

    enum class GoesOn
    {
        AtOnce, // in another part; from the scheduler, as a call for each would fill the stack
        NextFrame,
        Later // or never
    };

    bool goOn(Running); // true when it waits for the next frame
    bool settle(Running);
    void resume(Running);
    void resumeTimed(Clock&, double now);
    bool runs(Running) const;

    std::vector<Next> next_{1}; // slot 0 stands for "none"
    std::vector<Run> runs_{1};
    std::vector<uint32_t> freeSlots_;
    size_t live_ = 0;
    uint64_t order_ = 0;

    Running current_;
    const Outer* outer_ = nullptr;
    GoesOn goesOn_ = GoesOn::NextFrame; // the running one, after its present step
    std::exception_ptr error_;          // on its way to the sequence that waits, or to the report

    std::vector<Running> frames_, freshFrames_, frameEnd_;
    Clock gameTime_, realTime_;
};

Sequences& sequences();

// The waits. Each ends in a later frame than it began in, save `frameEnd`.
struct Wait
{
    bool await_ready() const { return false; }
    void await_resume() const {}
};

struct FrameWait : Wait
{
    void await_suspend(Sequence::Handle) const {} // what waits for nothing else goes on in the next frame
};

struct FrameEndWait : Wait
{
    void await_suspend(Sequence::Handle by) const { sequences().waitFrameEnd(by.promise().run); }
};

struct TimeWait : Wait
{
    double length;
    bool real;

    TimeWait(double length, bool real) : length(length), real(real) {}
    void await_suspend(Sequence::Handle by) const { sequences().waitTime(by.promise().run, length, real); }
};

inline FrameWait nextFrame()
{
    return {};
}

// After this frame was drawn.
inline FrameEndWait frameEnd()
{
    return {};
}

// Of game time.
inline TimeWait seconds(double length)
{
    return {length, false};
}

// Also while the game's time stands still.
inline TimeWait realSeconds(double length)
{
    return {length, true};
}

// Asked at once, and then in each frame.
template <class F>
Sequence until(F holds)
{
    while (!holds())
        co_await nextFrame();
}

// Whatever is polled for its end: a web request, a bundle, a scene. The pointer is kept while waiting.
template <class Pointer>
auto finished(Pointer work)
{
    return until([work] { return work->done(); });
}

} // namespace engine
