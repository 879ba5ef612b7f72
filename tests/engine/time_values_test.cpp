/*
 * Checks points in time and spans of time: their text forms, the limits of the scale, the parts of
 * a span and the clock that can be set. The clock and the time zone belong to the whole process,
 * so the test that changes them has to put them into a usable state again.
 */
#include <gtest/gtest.h>

#include <array>

#include "engine/time_values.h"

#include "engine/report.h"

namespace
{

using namespace engine;

TEST(TimeValues, TextsGoBothWaysInEachForm)
{
    // Two-digit years belong to the 2000s, so 99 is 2099, and parts that a form lacks become zero.
    const struct
    {
        std::string_view form, text;
        DateTime time;
    } cases[] = {
        {"yyMMddHHmmss", "240229235958", {2024, 2, 29, 23, 59, 58}},
        {"yyyyMMddHHmmss", "19991231000001", {1999, 12, 31, 0, 0, 1}},
        {"yyMMddHHmm", "2405011000", {2024, 5, 1, 10, 0, 0}},
        {"yyMMdd", "990101", {2099, 1, 1, 0, 0, 0}},
        {"yyyy-MM-dd HH:mm:ss", "2024-05-01 10:07:09", {2024, 5, 1, 10, 7, 9}},
    };
    for (const auto& [form, text, time] : cases)
    {
        const auto instant = parseInstant(text, form);
        // ASSERT leaves the test here, since the next lines read the value.
        ASSERT_TRUE(instant) << text;
        EXPECT_EQ(toDateTime(*instant), time) << text;
        EXPECT_EQ(toText(*instant, form), text);
    }
}

TEST(TimeValues, WrongTextsAreNoInstants)
{
    // In turn: empty, too short, a digit too many, 29 February in a common year, hour 24, a sign
    // and a letter among the digits.
    for (const auto* text : {"", "0", "2402292359581", "230229000000", "240101240000", "2401010000-1", "24010100000x"})
        EXPECT_FALSE(parseInstant(text)) << text;

    takeReports();
    // An empty text means no time and is no fault, so it gives no report, unlike a wrong text.
    EXPECT_FALSE(readInstant("").isSet());
    EXPECT_TRUE(takeReports().empty());
    EXPECT_FALSE(readInstant("tomorrow").isSet());
    EXPECT_EQ(takeReports(), std::vector<std::string>{"\"tomorrow\" is no time of the form yyMMddHHmmss"});
}

TEST(TimeValues, TheScaleRunsFromYear1ToTheEndOfYear9999)
{
    EXPECT_EQ(toDateTime(Instant()), DateTime());
    // The latest instant is one tick before the year 10000; a tick more and a second less gives
    // 23:59:59.
    EXPECT_EQ(toInstant({9999, 12, 31, 23, 59, 59}), Instant::latest() + Duration(1) - 1s);
    // 719162 days lie between the years 1 and 1970; times 86400 s and 10,000,000 ticks a second,
    // that is this number.
    EXPECT_EQ(toInstant({1970, 1, 1})->ticks, 621'355'968'000'000'000);
}

TEST(TimeValues, PartsOfADurationAreCutTowardZeroAndKeepItsSign)
{
    const Duration span = 24h + 2h + 3min + 4s + 900ms;
    // Each part is what the larger ones leave over: 26 hours give 1 day and 2 hours, and the 900
    // ms are dropped.
    EXPECT_EQ((std::array{span.days(), span.hours(), span.minutes(), span.seconds()}), (std::array{1, 2, 3, 4}));
    EXPECT_EQ((-span).minutes(), -3);
    EXPECT_EQ(Duration::ofSeconds(-1.9).wholeSeconds(), -1);
    EXPECT_DOUBLE_EQ(Duration(90min).totalSeconds() / 3600, 1.5);
}

TEST(TimeValues, TheDeviceClockCanBeSet)
{
    const Instant start = utcNow();
    EXPECT_GT(start, *toInstant({2024, 1, 1}));

    const Instant set = *toInstant({2030, 7, 1, 12});
    setUtcNow(set);
    // A clock that was set stands still, which also lets the two calls below differ by exactly the
    // zone.
    EXPECT_EQ(utcNow(), set);
    // In POSIX zone texts the sign is turned round: -9 lies nine hours east of UTC. tzset makes
    // the C library read the variable.
    setenv("TZ", "XXX-9", 1);
    tzset();
    EXPECT_EQ(localNow() - utcNow(), Duration(9h));
    setenv("TZ", "UTC", 1);
    tzset();
    // Lets the clock run on from the remembered start, so that later tests do not find themselves
    // in 2030.
    startUtcAt(start);
    EXPECT_GE(utcNow(), start) << "it goes again";
    EXPECT_LT(utcNow() - start, Duration(1h));
}

} // namespace
