#include "ui/time_texts.h"

#include "engine/text.h"
#include "ui/localization_manager.h"

namespace quillhaven
{

namespace
{

constexpr int daysText = 611, hoursText = 612, minutesText = 613, secondsText = 614;

Duration Span(int sec)
{
    return std::chrono::seconds(sec);
}

int TotalHours(Duration time)
{
    return int(time.wholeSeconds() / 3600);
}

std::string TextAboveZero(int index, int value)
{
    return value > 0 ? Text(index, value) : "";
}

std::string UnitsAboveZero(Duration time)
{
    return TextAboveZero(374, TotalHours(time)) + TextAboveZero(375, time.minutes()) +
           TextAboveZero(376, time.seconds());
}

// The texts stand in order: days and hours, days, hours and minutes, hours, minutes and seconds, minutes, seconds.
std::string LargestUnits(int firstText, Duration time, std::string_view addString, bool shotState)
{
    const auto units = [&](int index, int larger, int smaller) {
        return smaller > 0 && !shotState ? Text(index, larger, smaller, addString) : Text(index + 1, larger, addString);
    };
    if (time.days() >= 1)
        return units(firstText, time.days(), time.hours());
    if (time.hours() >= 1)
        return units(firstText + 2, time.hours(), time.minutes());
    if (time.minutes() >= 1)
        return units(firstText + 4, time.minutes(), time.seconds());
    return Text(firstText + 6, std::max(time.seconds(), 0), addString);
}

} // namespace

std::string IntSecondToTimeString(int sec)
{
    const Duration time = Span(sec);
    if (TotalHours(time) != 0)
        return formatText("{0:00}:{1:00}:{2:00}", TotalHours(time), time.minutes(), time.seconds());
    return formatText("{0:00}:{1:00}", time.minutes(), time.seconds());
}

std::string IntSecondToTimeStringForLab(int sec)
{
    const Duration time = Span(std::max(sec, 0));
    return formatText("{0:00}:{1:00}:{2:00}", TotalHours(time), time.minutes(), time.seconds());
}

std::string IntSecondToTwoDigitTimeString(int sec)
{
    const Duration time = Span(sec);
    if (TotalHours(time) < 1)
        return formatText("{0:00}:{1:00}", time.minutes(), time.seconds());
    return IntSecondToTwoDigitTimeStringBp(sec);
}

std::string IntSecondToTwoDigitTimeStringBp(int sec)
{
    const Duration time = Span(sec);
    return formatText("{0:00}:{1:00}", TotalHours(time), time.minutes());
}

std::string InTwoUnits(int seconds)
{
    return GetStringTimeSpan_HM(Span(seconds), true);
}

std::string IntSecondToTimeStringForBpLock(int sec)
{
    const Duration time = Span(sec);
    if (time.days() >= 1)
        return Text(1790, time.days(), time.hours());
    if (time.hours() >= 1)
        return Text(1282, time.hours(), time.minutes());
    if (time.minutes() >= 1)
        return Text(1283, time.minutes(), time.seconds());
    return Text(1284, time.seconds());
}

std::string IntSecondToTimeStringForBp(int sec)
{
    const Duration time = Span(sec);
    const std::string hours = Text(hoursText, time.hours()), minutes = Text(minutesText, time.minutes()),
                      seconds = Text(secondsText, time.seconds());
    if (time.days() >= 1)
        return Text(daysText, time.days()) + " " + hours + " " + minutes;
    if (time.hours() >= 1)
        return hours + " " + minutes + " " + seconds;
    return time.minutes() > 0 ? minutes + " " + seconds : seconds;
}

std::string IntSecondToTimeStringForTA(int sec)
{
    if (sec < 60)
        return "";
    const Duration time = Span(sec);
    const bool hasNext = time.days() >= 1 ? time.hours() > 0 : time.hours() >= 1 && time.minutes() > 0;
    return GetStringTimeSpan_HM(time, hasNext);
}

std::string IntSecondToTimeStringForInn(int sec)
{
    const Duration time = Span(sec);
    return Text(373, TotalHours(time), time.minutes(), time.seconds());
}

std::string IntSecondToTimeStringForUpgrade(int sec)
{
    return UnitsAboveZero(Span(sec));
}

std::string IntSecondToTimeStringForCare(int sec, int color)
{
    return (color != 0 ? "[d0281b]" : "[0a2441]") + UnitsAboveZero(Span(sec)) + (color > 0 ? Text(264) : "") + "[-]";
}

std::string IntSecondToTimeLabel(int sec)
{
    const Duration time = Span(sec);
    const std::string noMinutes = time.seconds() > 0 ? Text(379) : "";
    return TextAboveZero(377, TotalHours(time)) + (time.minutes() > 0 ? Text(378, time.minutes()) : noMinutes) +
           TextAboveZero(380, time.seconds());
}

std::string IntSecondToTimeLabel_HMS(int sec)
{
    const Duration time = Span(sec);
    const std::string noMinutes = TotalHours(time) > 0 ? Text(379) : "";
    return TextAboveZero(374, TotalHours(time)) + " " + (time.minutes() > 0 ? Text(378, time.minutes()) : noMinutes) +
           " " + Text(380, time.seconds());
}

std::string IntSecondToTimeLabel_HMS_V2(int sec)
{
    const Duration time = Span(sec);
    if (TotalHours(time) >= 1)
        return Text(374, TotalHours(time)) + " " + Text(378, time.minutes());
    if (time.minutes() >= 1)
        return Text(378, time.minutes()) + " " + Text(380, time.seconds());
    return Text(380, time.seconds());
}

std::string IntSecondToTimeLabel2(int sec, int reduce_time)
{
    return "[94441FFF]" + UnitsAboveZero(Span(sec)) + "[-]" + (reduce_time < 0 ? Text(381, reduce_time) : "");
}

std::string GetStringTimeSpan_HM(Duration time, bool longState)
{
    const auto units = [&](int index, int larger, int smaller) {
        return Text(index, larger) + (longState ? " " + Text(index + 1, smaller) : "");
    };
    if (time.days() >= 1)
        return units(daysText, time.days(), time.hours());
    if (time.hours() >= 1)
        return units(hoursText, time.hours(), time.minutes());
    if (time.minutes() > 0)
        return units(minutesText, time.minutes(), time.seconds());
    return Text(secondsText, time.seconds());
}

std::string IntTimeSpanToTimeStringForLab(Duration time, std::string_view addString, bool shotState)
{
    return LargestUnits(366, time, addString, shotState);
}

std::string IntTimeSpanToTimeStringForProduct(Duration time, bool shotState)
{
    return time.wholeSeconds() < 1 ? "" : LargestUnits(988, time, "", shotState);
}

} // namespace quillhaven
