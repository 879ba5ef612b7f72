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
        takeReports();
        setTexts({{264, " late"}, {381, " (-{0})"}, {611, "{0}d"}, {612, "{0}h"}, {613, "{0}m"}, {614, "{0}s"}});
    }

    ~TimeTexts() override { EXPECT_EQ(takeReports(), std::vector<std::string>{}); }

    Runtime game{{}};
};

TEST_F(TimeTexts, ShowTheTwoLargestUnitsOrOne)
{
    const struct
    {
        Duration time;
        const char *text, *shortText;
    } cases[] = {
        {70h + 45min, "2d 22h", "2d"}, {48h + 5min, "2d", "2d"}, {23h + 59min + 59s, "23h 59m", "23h"},
        {1h + 5s, "1h", "1h"},         {2min, "2m", "2m"},       {5min + 1s, "5m 1s", "5m"},
        {7s + 900ms, "7s", "7s"},      {500ms, "0s", "0s"},      {-5min, "0s", "0s"},
    };
    for (const auto& [time, text, shortText] : cases)
    {
        EXPECT_EQ(TimeText(time), text);
        EXPECT_EQ(ShortTimeText(time), shortText);
    }
}

TEST_F(TimeTexts, RunAsClocks)
{
    constexpr int minute = 60, hour = 3600, day = 86400;
    const struct
    {
        std::string (*write)(int);
        int sec;
        const char* text;
    } cases[] = {
        {IntSecondToTimeString, 59, "00:59"},
        {IntSecondToTimeString, hour, "01:00:00"},
        {IntSecondToTimeString, day + hour, "1d 1h"},
        {IntSecondToTimeStringForLab, -minute, "00:00:00"},
        {IntSecondToTimeStringForLab, day - 1, "23:59:59"},
        {IntSecondToTimeStringForLab, 3 * day - 2 * hour, "2d 22h"},
        {IntSecondToTwoDigitTimeString, 5 * minute + 30, "05:30"},
        {IntSecondToTwoDigitTimeString, 5 * hour + 30 * minute, "5h 30m"},
    };
    for (const auto& [write, sec, text] : cases)
        EXPECT_EQ(write(sec), text) << sec << " s";
}

TEST_F(TimeTexts, MarkWhatIsLateOrShortened)
{
    EXPECT_EQ(IntSecondToTimeStringForCare(61, 0), "[0a2441]1m 1s[-]");
    EXPECT_EQ(IntSecondToTimeStringForCare(61, 1), "[d0281b]1m 1s late[-]");
    EXPECT_EQ(IntSecondToTimeStringForCare(61, -1), "[d0281b]1m 1s[-]");
    EXPECT_EQ(IntSecondToTimeLabel2(1530, -270), "[94441FFF]25m 30s[-] (-4m 30s)");
    EXPECT_EQ(IntSecondToTimeLabel2(61, 0), "[94441FFF]1m 1s[-]");
}

} // namespace
