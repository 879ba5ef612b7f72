/*
 * Turns instants, which count ticks from the year 1, into calendar parts and texts and back, and
 * tells the current time. That time is machineStart plus the time since boot, so later changes to
 * the system clock don't move it; a nonzero stoppedAt goes before it and holds the time still.
 * toText and parseInstant both walk through a form with partAtStart, so they agree on what its
 * letters mean.
 */
#include "engine/time_values.h"

#include <algorithm>
#include <atomic>
#include <ctime>
#include <fstream>

#include "engine/machine_time.h"
#include "engine/report.h"
#include "engine/text.h"

namespace engine
{

namespace
{
using std::chrono::days;
using std::chrono::sys_days;
using std::chrono::year_month_day;

constexpr sys_days firstDay = std::chrono::year(1) / 1 / 1;
// sys_days() is 1 January 1970, so this is 719,162 days in ticks.
constexpr Instant unixStart{Duration(sys_days() - firstDay).ticks};

std::atomic<int64_t> stoppedAt = 0; // ticks

Instant machineClock()
{
    return unixStart + std::chrono::system_clock::now().time_since_epoch();
}

Duration sinceMachineStart()
{
    // CLOCK_BOOTTIME runs on while the device sleeps, which CLOCK_MONOTONIC doesn't.
    timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec);
}

// By the clock that utcNow shows. It is set here or not at all, whatever happens to the machine's.
std::atomic<int64_t>& machineStart()
{
    static std::atomic<int64_t> ticks = (machineClock() - sinceMachineStart()).ticks;
    return ticks;
}

struct DatePart
{
    std::string_view letters;
    int DateTime::*part;
};
// The first match wins, so yyyy has to stand before yy.
constexpr DatePart dateParts[] = {{"yyyy", &DateTime::year}, {"yy", &DateTime::year}, {"MM", &DateTime::month},
                                  {"dd", &DateTime::day},    {"HH", &DateTime::hour}, {"mm", &DateTime::minute},
                                  {"ss", &DateTime::second}};

const DatePart* partAtStart(std::string_view form)
{
    const auto* found = std::ranges::find_if(dateParts, [&](const DatePart& f) { return form.starts_with(f.letters); });
    return found == std::end(dateParts) ? nullptr : found;
}
} // namespace

Duration Duration::ofSeconds(double seconds)
{
    return Duration(std::llround(seconds * ticksPerSecond));
}

DateTime toDateTime(Instant instant)
{
    const int64_t ticksPerDay = Duration(24h).ticks;
    // Division cuts toward zero, so this split holds for instants from the year 1 on, not for
    // negative ticks.
    const int64_t day = instant.ticks / ticksPerDay;
    const Duration time(instant.ticks % ticksPerDay);
    const year_month_day date(firstDay + days(day));
    return {int(date.year()), int(unsigned(date.month())), int(unsigned(date.day())), time.hours(), time.minutes(),
            time.seconds()};
}

std::optional<Instant> toInstant(const DateTime& t)
{
    const auto within = [](int value, int end) { return value >= 0 && value < end; };
    const auto date = std::chrono::year(t.year) / t.month / t.day;
    // ok() turns down days such as 30 February. A leap second, 60, is refused too.
    if (t.year < 1 || t.year > 9999 || !date.ok() || !within(t.hour, 24) || !within(t.minute, 60) ||
        !within(t.second, 60))
        return {};
    return Instant() + (sys_days(date) - firstDay) + t.hour * 1h + t.minute * 1min + t.second * 1s;
}

std::string toText(Instant instant, std::string_view form)
{
    const DateTime time = toDateTime(instant);
    std::string text;
    while (!form.empty())
    {
        const DatePart* part = partAtStart(form);
        const size_t size = part ? part->letters.size() : 1;
        // What starts no part is copied as it is. Below, % 100 cuts 2024 to 24 for yy and leaves
        // months to seconds whole.
        if (!part)
            text += form.front();
        else if (size == 4)
            text += formatText("{0:0000}", time.*part->part);
        else
            text += formatText("{0:00}", time.*part->part % 100);
        form.remove_prefix(size);
    }
    return text;
}

std::optional<Instant> parseInstant(std::string_view text, std::string_view form)
{
    // Equal lengths let text and form be cut in step, so front() below never meets an empty text.
    if (text.size() != form.size())
        return {};
    // Parts that the form leaves out keep their defaults: "HH:mm" gives a time on the first day of
    // the year 1, where "00:00" is the unset instant.
    DateTime time;
    while (!form.empty())
    {
        const DatePart* part = partAtStart(form);
        const size_t size = part ? part->letters.size() : 1;
        if (part)
        {
            const auto number = parseNumber<unsigned>(text.substr(0, size));
            if (!number)
                return {};
            time.*part->part = int(*number) + (part->letters == "yy" ? 2000 : 0);
        }
        else if (text.front() != form.front())
            return {};
        text.remove_prefix(size);
        form.remove_prefix(size);
    }
    return toInstant(time);
}

Instant readInstant(std::string_view text, std::string_view form)
{
    const auto instant = parseInstant(text, form);
    if (!instant && !text.empty())
        report("\"", text, "\" is no time of the form ", form);
    return instant.value_or(Instant());
}

Instant utcNow()
{
    // Read once, so that another thread's change can't come between the test and the result.
    if (const Instant stopped{stoppedAt}; stopped.isSet())
        return stopped;
    return Instant{machineStart()} + sinceMachineStart();
}

Instant localNow()
{
    const Instant now = utcNow();
    const std::time_t seconds = (now - unixStart).wholeSeconds();
    std::tm local{};
    localtime_r(&seconds, &local);
    // The offset is the one at that moment, summer time included: 7200 turns 10:00 into 12:00.
    // Compared with utcNow, the result is off by just that much.
    return now + std::chrono::seconds(local.tm_gmtoff);
}

void setUtcNow(Instant now)
{
    stoppedAt = now.ticks;
}

void startUtcAt(Instant now)
{
    // Lets a stopped clock go, then sets the start so far before now that adding the time since
    // boot gives now again.
    setUtcNow({});
    machineStart() = (now - sinceMachineStart()).ticks;
}

std::optional<Duration> machineAhead()
{
    // Below zero when the machine's clock is behind.
    return stoppedAt == 0 ? std::optional(machineClock() - utcNow()) : std::nullopt;
}

MachineTime MachineTime::now()
{
    MachineTime time{machineClock(), sinceMachineStart()};
    // The kernel makes a new boot_id at each boot, so it tells whether two times since the start
    // count from the same one.
    std::ifstream("/proc/sys/kernel/random/boot_id") >> time.start;
    return time;
}

} // namespace engine
