/*
 * Runs the notice as one sequence: it waits above, slides in, calls Arrive, rests and leaves.
 * StartToast and StopToast restart the same handle, so that two sequences don't move the object
 * against each other.
 */
#include "ui/widgets/sliding_toast.h"

#include "core/state_manager.h"
#include "engine/ui/tween.h"

namespace quillhaven
{

namespace
{

bool IsTownSeen()
{
    const auto state = StateManager::Instance();
    return IsOwnTown() && !state->activeLoading && !state->IsTownCovered();
}

} // namespace

void SlidingToast::describe(Class<SlidingToast> c)
{
    using T = SlidingToast;
    c.fields<&T::gUpOffset, &T::gMoveTime, &T::gStayTime, &T::notiAchieve>();
}

void SlidingToast::StartToast()
{
    const vec3 above(0, gUpOffset, 0);
    object().setActive(true);
    object().setPosition(above);
    PositionTween::begin(object(), 0, above); // in place of one that runs
    restart(sliding, Slide());
}

void SlidingToast::StopToast()
{
    if (object().active())
        restart(sliding, Leave());
}

void SlidingToast::Move(float height)
{
    PositionTween::begin(object(), gMoveTime, {0, height, 0});
}

Sequence SlidingToast::Slide()
{
    const auto mayCome = [this] {
        // The notice is active while it waits, so one that is its own notiAchieve would wait for
        // itself forever without the second test.
        const bool isFirst = !notiAchieve || notiAchieve.get() == &object() || !notiAchieve->activeSelf();
        return isFirst && IsTownSeen();
    };
    co_await until(mayCome);
    Move(0);
    co_await seconds(gMoveTime);
    Arrive();
    co_await seconds(gStayTime);
    // StopToast takes this same way out, only earlier.
    co_await Leave();
}

Sequence SlidingToast::Leave()
{
    Move(gUpOffset);
    co_await seconds(gMoveTime);
    object().setActive(false);
}

} // namespace quillhaven
