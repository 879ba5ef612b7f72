#include "core/yearly.h"

namespace quillhaven
{

namespace
{

// The same day of another year; where it has no 29 February, the day after it.
Instant InYear(int year, Instant time)
{
    DateTime date = toDateTime(time);
    date.year = year;
    if (const auto same = toInstant(date))
        return *same;
    return *toInstant({year, 3, 1, date.hour, date.minute, date.second});
}

} // namespace

TimeWindow ThisYears(const TimeWindow& window, Instant now)
{
    const int first = toDateTime(window.start).year, length = toDateTime(window.end).year - first;
    if (first != 2000)
        return window;
    TimeWindow found = window;
    for (int year = first; found.end <= now; ++year)
        found = {InYear(year, window.start), InYear(year + length, window.end)};
    return found;
}

} // namespace quillhaven
