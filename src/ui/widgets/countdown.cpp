/*
 * Counts down by asking for the time left at each update instead of adding up frames. CountTo
 * writes at once, and a set form is what keeps on_update going.
 */
#include "ui/widgets/countdown.h"

#include <algorithm>

#include "core/game_time_manager.h"

namespace quillhaven
{

const LayoutClasses countdownClass{classOf<Countdown>};

void Countdown::CountTo(Instant moment, Form shownAs)
{
    end = moment;
    form = shownAs;
    Write(Left());
}

Duration Countdown::Left() const
{
    return std::max(GameTimeManager::Instance()->RemainTimeSpanFromSystemDateTime(end), Duration());
}

void Countdown::on_update()
{
    if (!form)
        return;
    const Duration left = Left();
    if (left.wholeSeconds() != written)
        Write(left);
    if (left > Duration())
        return;
    // Cleared before the calls, so that one of them can start a new count with CountTo.
    form = nullptr;
    callAll(*this, onEnd);
}

void Countdown::Write(Duration left)
{
    written = left.wholeSeconds();
    object().get<Label>()->text = form(int(written));
}

} // namespace quillhaven
