// How long something lasts, as timers and labels show it.
#pragma once

#include <string>
#include <string_view>

#include "core/game.h"
#include "engine/time_values.h"

namespace quillhaven
{

// In digits.
std::string IntSecondToTimeString(int sec);           // 59:59, from an hour on 01:00:00, after a day 25:00:00
std::string IntSecondToTimeStringForLab(int sec);     // always with hours; never below 00:00:00
std::string IntSecondToTwoDigitTimeString(int sec);   // 59:59, from an hour on 01:00: hours and minutes
std::string IntSecondToTwoDigitTimeStringBp(int sec); // always hours and minutes

// In the player's language, with as many units as the place has room for.
std::string IntSecondToTimeStringForBpLock(int sec);
std::string IntSecondToTimeStringForBp(int sec);
std::string IntSecondToTimeStringForTA(int sec); // "" below a minute
std::string IntSecondToTimeStringForInn(int sec);
std::string IntSecondToTimeStringForUpgrade(int sec);         // only the units above 0
std::string IntSecondToTimeStringForCare(int sec, int color); // the same: red and marked above 0, red below, blue at 0
std::string IntSecondToTimeLabel(int sec);
std::string IntSecondToTimeLabel_HMS(int sec);
std::string IntSecondToTimeLabel_HMS_V2(int sec);
std::string IntSecondToTimeLabel2(int sec, int reduce_time); // with what a buff takes off, a negative number

// The largest unit, and the next one unless the text has to be short.
std::string GetStringTimeSpan_HM(Duration, bool longState);
std::string IntTimeSpanToTimeStringForLab(Duration, std::string_view addString, bool shotState);
std::string IntTimeSpanToTimeStringForProduct(Duration, bool shotState); // "" below a second

} // namespace quillhaven
