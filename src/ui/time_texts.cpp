#include "ui/time_texts.h"

#include "engine/text.h"
#include "ui/localization_manager.h"

namespace quillhaven
{

namespace
{

constexpr int hour = 3600, day = 24 * hour;

struct UnitTexts
{
    std::string largest, next; // "": there is none of it
};

UnitTexts ToUnits(Duration time)
{
    constexpr int days = 611, hours = 612, minutes = 613, seconds = 614;
    const auto textOf = [](int unit, int value) { return value > 0 ? Text(unit, value) : ""; };
    if (time.days() > 0)
        return {Text(days, time.days()), textOf(hours, time.hours())};
    if (time.hours() > 0)
        return {Text(hours, time.hours()), textOf(minutes, time.minutes())};
    if (time.minutes() > 0)
        return {Text(minutes, time.minutes()), textOf(seconds, time.seconds())};
    return {Text(seconds, std::max(time.seconds(), 0)), ""};
}

} // namespace

std::string TimeText(Duration time)
{
    const auto [largest, next] = ToUnits(time);
    return next.empty() ? largest : largest + " " + next;
}

std::string TimeText(int seconds)
{
    return TimeText(std::chrono::seconds(seconds));
}

std::string ShortTimeText(Duration time)
{
    return ToUnits(time).largest;
}

std::string IntSecondToTimeStringForCare(int sec, int color)
{
    constexpr int left = 264;
    return (color != 0 ? "[d0281b]" : "[0a2441]") + TimeText(sec) + (color > 0 ? Text(left) : "") + "[-]";
}

std::string IntSecondToTimeLabel2(int sec, int reduce_time)
{
    constexpr int sooner = 381;
    return "[94441FFF]" + (sec > 0 ? TimeText(sec) : "") + "[-]" +
           (reduce_time < 0 ? Text(sooner, TimeText(-reduce_time)) : "");
}

std::string IntSecondToTimeString(int sec)
{
    const Duration time = std::chrono::seconds(sec);
    return sec < hour ? formatText("{0:00}:{1:00}", time.minutes(), time.seconds()) : IntSecondToTimeStringForLab(sec);
}

std::string IntSecondToTimeStringForLab(int sec)
{
    const Duration time = std::chrono::seconds(std::max(sec, 0));
    return sec < day ? formatText("{0:00}:{1:00}:{2:00}", time.hours(), time.minutes(), time.seconds()) : TimeText(sec);
}

std::string IntSecondToTwoDigitTimeString(int sec)
{
    return sec < hour ? IntSecondToTimeString(sec) : TimeText(sec);
}

} // namespace quillhaven
