/*
 * Tells the game the time and compares instants for the other modes, leaning the player's way:
 * isDue opens up to the tolerance early, and hasEnded closes only after it.
 */
#include "server/modes.h"

namespace quillhaven
{

namespace
{

Reply serverTime(const Request&)
{
    const Instant now = utcNow();
    // Reading the text back loses what it can't hold, and that remainder goes out as milliseconds.
    const Duration part = now - readInstant(toText(now));
    return {.data = {toText(now)}, .members = {{"milliseconds", part.ticks / Duration(1ms).ticks}}};
}

Instant readAny(std::string_view time)
{
    return readInstant(time, time.size() == wholeTimeForm.size() ? wholeTimeForm : serverTimeForm);
}

} // namespace

bool isDue(Instant time)
{
    return time <= utcNow() + tolerance;
}

bool isDue(std::string_view time)
{
    return isDue(readAny(time));
}

bool hasEnded(Instant time)
{
    // A time that isn't set never ends.
    return time.isSet() && time + tolerance < utcNow();
}

bool hasEnded(std::string_view time)
{
    return hasEnded(readAny(time));
}

std::string nextMidnight(std::string_view form)
{
    // Only the date is kept: 23:50 on the 31st gives 00:00 on the 1st.
    DateTime day = toDateTime(utcNow() + 24h);
    return toText(*toInstant({day.year, day.month, day.day}), form);
}

const Modes clockModes{
    {"svrinfo", serverTime, Mode::Anybody}, {"connectstatus", "[]", Mode::Anybody},       {"userloginhistory", "[]"},
    {"applog", "[]", Mode::Anybody},        {"whiteipcheck", R"("true")", Mode::Anybody},
};

} // namespace quillhaven
