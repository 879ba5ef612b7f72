/*
 * Decides whether a stored day is over and, if so, moves its end to a coming midnight; an empty
 * text stands for the default Instant.
 */
#include "server/days.h"

#include "server/modes.h"

namespace quillhaven
{

bool beginsAnew(std::string& dayEnd, bool isUsedUp, std::string_view form)
{
    const Instant now = utcNow(), last = dayEnd.empty() ? Instant() : readInstant(dayEnd, form);
    if (isUsedUp ? !isDue(last) : now < last)
        return false;
    // Counting from the later of the two matters for an early start: at 23:59:58, now + 24h would
    // be cut down to the same midnight again.
    const DateTime next = toDateTime(std::max(now, last) + 24h);
    dayEnd = toText(*toInstant({next.year, next.month, next.day}), form);
    return true;
}

} // namespace quillhaven
