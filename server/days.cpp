#include "server/days.h"

#include "server/modes.h"

namespace quillhaven
{

bool beginsAnew(std::string& dayEnd, std::string_view form)
{
    if (!isDue(dayEnd))
        return false;
    const DateTime next = toDateTime(utcNow() + tolerance + 24h);
    dayEnd = toText(*toInstant({next.year, next.month, next.day}), form);
    return true;
}

} // namespace quillhaven
