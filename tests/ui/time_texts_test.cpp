/*
 * Pins the exact wording of the functions that turn seconds or a Duration into text. The fixture
 * loads a small set of numbered templates, the tables feed in values around the borders between
 * seconds, minutes, hours and days, and the loops compare the results. The functions differ in
 * small ways, such as whether a zero unit is shown, so a change to one wording should touch that
 * function's rows alone.
 */
#include <gtest/gtest.h>

#include "ui/time_texts.h"

#include "engine/report.h"
#include "engine/runtime.h"
#include "tests/core/label_texts.h"

namespace
{

using namespace quillhaven;

class TimeTexts : public testing::Test
{
protected:
    TimeTexts()
    {
        // Throws away reports left from earlier, so that the destructor sees those of this test
        // alone.
        takeReports();
        // The numbers are the ones the tested functions ask for, so they can't be renumbered here
        // alone. A last place right behind a unit takes a suffix: "{0}d {1}h{2}" with 2, 2 and "
        // left" gives "2d 2h left". The form {0:00} pads to two digits.
        setTexts({{264, " late"},
                  {366, "{0}d {1}h{2}"},
                  {367, "{0}d{1}"},
                  {368, "{0}h {1}m{2}"},
                  {369, "{0}h{1}"},
                  {370, "{0}m {1}s{2}"},
                  {371, "{0}m{1}"},
                  {372, "{0}s{1}"},
                  {373, "{0:00}-{1:00}-{2:00}"},
                  {374, "{0}H"},
                  {375, "{0}M"},
                  {376, "{0}S"},
                  {377, "{0} hours "},
                  {378, "{0} minutes "},
                  {379, "no minutes "},
                  {380, "{0} seconds"},
                  {381, " ({0})"},
                  {611, "{0}d"},
                  {612, "{0}h"},
                  {613, "{0}m"},
                  {614, "{0}s"},
                  {988, "{0} days and more"},
                  {989, "{0} days"},
                  {990, "{0} h {1} min"},
                  {991, "{0} h"},
                  {992, "{0} min {1} s"},
                  {993, "{0} min"},
                  {994, "{0} s"},
                  {1282, "{0}h {1}m"},
                  {1283, "{0}m {1}s"},
                  {1284, "{0}s"},
                  {1790, "{0}d {1}h"}});
    }

    // A report made while a text was written fails the test, even when the text itself came out
    // right.
    ~TimeTexts() override { EXPECT_EQ(takeReports(), std::vector<std::string>{}); }

    // As a member it is built before the constructor's body sets the texts, and it still lives
    // while the destructor's body checks the reports.
    Runtime game{{}};
};

constexpr int minute = 60, hour = 3600, day = 86400;

TEST_F(TimeTexts, ShowSecondsAsEachPlaceWantsThem)
{
    // The values sit on both sides of a change of form. With two digit pairs, 3599 s is still
    // minutes and seconds, "59:59", but 3600 s is hours and minutes, "01:00". Days are either
    // folded into hours, as in "25:00:00", or named, as in "1d 2h". Doubled spaces and trailing
    // ones are part of the expected texts.
    const struct
    {
        std::string (*write)(int);
        int sec;
        const char* text;
    } cases[] = {
        {IntSecondToTimeString, 59, "00:59"},
        {IntSecondToTimeString, hour, "01:00:00"},
        {IntSecondToTimeString, day + hour, "25:00:00"},
        {IntSecondToTimeStringForLab, -minute, "00:00:00"},
        {IntSecondToTimeStringForLab, day, "24:00:00"},
        {IntSecondToTwoDigitTimeString, hour - 1, "59:59"},
        {IntSecondToTwoDigitTimeString, hour, "01:00"},
        {IntSecondToTwoDigitTimeString, day + 30, "24:00"},
        {IntSecondToTwoDigitTimeStringBp, day + 5 * hour + 7 * minute, "29:07"},
        {IntSecondToTimeStringForBpLock, day + 2 * hour, "1d 2h"},
        {IntSecondToTimeStringForBpLock, hour, "1h 0m"},
        {IntSecondToTimeStringForBpLock, 61, "1m 1s"},
        {IntSecondToTimeStringForBpLock, 0, "0s"},
        {IntSecondToTimeStringForBp, day + 5, "1d 0h 0m"},
        {IntSecondToTimeStringForBp, hour + 5, "1h 0m 5s"},
        {IntSecondToTimeStringForBp, 65, "1m 5s"},
        {IntSecondToTimeStringForBp, 5, "5s"},
        {IntSecondToTimeStringForTA, 2 * day + minute, "2d"},
        {IntSecondToTimeStringForTA, 2 * day + hour, "2d 1h"},
        {IntSecondToTimeStringForTA, hour + 59, "1h"},
        {IntSecondToTimeStringForTA, hour + minute, "1h 1m"},
        {IntSecondToTimeStringForTA, 119, "1m"},
        {IntSecondToTimeStringForTA, 59, ""},
        {IntSecondToTimeStringForInn, day + 1, "24-00-01"},
        {IntSecondToTimeStringForUpgrade, day, "24H"},
        {IntSecondToTimeStringForUpgrade, 61, "1M1S"},
        {IntSecondToTimeStringForUpgrade, 0, ""},
        {IntSecondToTimeLabel, hour + 5, "1 hours no minutes 5 seconds"},
        {IntSecondToTimeLabel, hour, "1 hours "},
        {IntSecondToTimeLabel_HMS, hour, "1H no minutes  0 seconds"},
        {IntSecondToTimeLabel_HMS, 5, "  5 seconds"},
        {IntSecondToTimeLabel_HMS_V2, day + 5, "24H 0 minutes "},
        {IntSecondToTimeLabel_HMS_V2, 65, "1 minutes  5 seconds"},
        {IntSecondToTimeLabel_HMS_V2, 5, "5 seconds"},
    };
    for (const auto& [write, sec, text] : cases)
        EXPECT_EQ(write(sec), text) << sec << " s";
}

TEST_F(TimeTexts, MarkWhatIsLateOrShortened)
{
    // The second argument picks the opening code: 0 gives the first, while 1 and -1 both give the
    // other. Just the positive one adds text 264, " late".
    EXPECT_EQ(IntSecondToTimeStringForCare(61, 0), "[0a2441]1M1S[-]");
    EXPECT_EQ(IntSecondToTimeStringForCare(61, 1), "[d0281b]1M1S late[-]");
    EXPECT_EQ(IntSecondToTimeStringForCare(61, -1), "[d0281b]1M1S[-]");
    // Here the second number is printed behind the time through text 381, and 0 leaves that part
    // out.
    EXPECT_EQ(IntSecondToTimeLabel2(61, -10), "[94441FFF]1M1S[-] (-10)");
    EXPECT_EQ(IntSecondToTimeLabel2(61, 0), "[94441FFF]1M1S[-]");
}

TEST_F(TimeTexts, ShowTheLargestUnitsOfASpan)
{
    // Zero units are treated differently: for 48h + 5min the lab text drops the empty hours, "2d
    // left", while the long span keeps them, "2d 0h". The product text says "and more" at 50h,
    // where whole hours are left over, but not for the 5 minutes. Below one second it is empty.
    // For -5s the lab text stops at zero and the span shows the minus.
    const struct
    {
        Duration time;
        const char *lab, *shortLab, *product, *shortProduct, *longSpan, *span;
    } cases[] = {
        {50h, "2d 2h left", "2d left", "2 days and more", "2 days", "2d 2h", "2d"},
        {48h + 5min, "2d left", "2d left", "2 days", "2 days", "2d 0h", "2d"},
        {1h + 5min, "1h 5m left", "1h left", "1 h 5 min", "1 h", "1h 5m", "1h"},
        {5min + 1s, "5m 1s left", "5m left", "5 min 1 s", "5 min", "5m 1s", "5m"},
        {5min, "5m left", "5m left", "5 min", "5 min", "5m 0s", "5m"},
        {7s, "7s left", "7s left", "7 s", "7 s", "7s", "7s"},
        {500ms, "0s left", "0s left", "", "", "0s", "0s"},
        {-5s, "0s left", "0s left", "", "", "-5s", "-5s"},
    };
    for (const auto& [time, lab, shortLab, product, shortProduct, longSpan, span] : cases)
    {
        SCOPED_TRACE(time.totalSeconds());
        EXPECT_EQ(IntTimeSpanToTimeStringForLab(time, " left", false), lab);
        EXPECT_EQ(IntTimeSpanToTimeStringForLab(time, " left", true), shortLab);
        EXPECT_EQ(IntTimeSpanToTimeStringForProduct(time, false), product);
        EXPECT_EQ(IntTimeSpanToTimeStringForProduct(time, true), shortProduct);
        EXPECT_EQ(GetStringTimeSpan_HM(time, true), longSpan);
        EXPECT_EQ(GetStringTimeSpan_HM(time, false), span);
    }
}

} // namespace
