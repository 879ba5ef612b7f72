// Moments and lengths of time in steps of 100 ns, and the texts in which the server writes them. No text and no moment
// is shifted between time zones.
#pragma once

#include <chrono>
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine
{

using namespace std::chrono_literals; // 5min, 30s

struct Duration
{
    static constexpr int64_t ticksPerSecond = 10'000'000;

    int64_t ticks = 0;

    constexpr Duration() = default;
    constexpr explicit Duration(int64_t ticks) : ticks(ticks) {}
    template <class Number, class Unit>
    constexpr Duration(std::chrono::duration<Number, Unit> length)
        : ticks(
              std::chrono::duration_cast<std::chrono::duration<int64_t, std::ratio<1, ticksPerSecond>>>(length).count())
    {}
    static Duration ofSeconds(double);

    constexpr double totalSeconds() const { return double(ticks) / ticksPerSecond; }
    constexpr int64_t wholeSeconds() const { return ticks / ticksPerSecond; } // cut toward zero

    // The parts of "days hours:minutes:seconds", each with the sign of the whole.
    constexpr int days() const { return int(wholeSeconds() / 86400); }
    constexpr int hours() const { return int(wholeSeconds() / 3600 % 24); }
    constexpr int minutes() const { return int(wholeSeconds() / 60 % 60); }
    constexpr int seconds() const { return int(wholeSeconds() % 60); }

    constexpr Duration& operator+=(Duration other) { return ticks += other.ticks, *this; }
    constexpr Duration& operator-=(Duration other) { return ticks -= other.ticks, *this; }
    friend constexpr Duration operator+(Duration x, Duration y) { return x += y; }
    friend constexpr Duration operator-(Duration x, Duration y) { return x -= y; }
    friend constexpr Duration operator-(Duration x) { return Duration(-x.ticks); }
    friend constexpr auto operator<=>(Duration, Duration) = default;
};

// The earliest instant, which is the one an Instant starts with, means "not set".
struct Instant
{
    int64_t ticks = 0; // since the year 1 began

    static constexpr Instant latest() { return {3'155'378'975'999'999'999}; } // the end of the year 9999

    constexpr bool isSet() const { return ticks != 0; }

    constexpr Instant& operator+=(Duration length) { return ticks += length.ticks, *this; }
    constexpr Instant& operator-=(Duration length) { return ticks -= length.ticks, *this; }
    friend constexpr Instant operator+(Instant from, Duration length) { return from += length; }
    friend constexpr Instant operator-(Instant from, Duration length) { return from -= length; }
    friend constexpr Duration operator-(Instant x, Instant y) { return Duration(x.ticks - y.ticks); }
    friend constexpr auto operator<=>(Instant, Instant) = default;
};

struct DateTime
{
    int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0;

    bool operator==(const DateTime&) const = default;
};

DateTime toDateTime(Instant);
std::optional<Instant> toInstant(const DateTime&); // none for a day or an hour that does not exist

// A form says with yyyy, yy, MM, dd, HH, mm and ss where the parts stand. Years of two digits are 20yy.
inline constexpr std::string_view serverTimeForm = "yyMMddHHmmss";

std::string toText(Instant, std::string_view form = serverTimeForm);
// None unless the text has exactly this form.
std::optional<Instant> parseInstant(std::string_view text, std::string_view form = serverTimeForm);
// The same for texts that should be right: an empty one is not set, and so is a wrong one, which is reported.
Instant readInstant(std::string_view text, std::string_view form = serverTimeForm);

// What the device's clock showed at the start, and what has passed since, however that one is set meanwhile.
Instant utcNow();
Instant localNow();
// Stops the device's clock at this time, for a run that moves it by itself; an instant that is not set lets it go
// again.
void setUtcNow(Instant);
void startUtcAt(Instant); // from where it runs on

} // namespace engine
