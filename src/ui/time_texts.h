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

// In the player's language (here: English), with as many units as the place has room for.
std::string InTwoUnits(int seconds);                          // 2d 0h, 59m 59s, 59s
std::string IntSecondToTimeStringForBpLock(int sec);          // the same
std::string IntSecondToTimeStringForBp(int sec);              // 1d 0h 0m, 1h 0m 5s
std::string IntSecondToTimeStringForTA(int sec);              // 2d 1h, 2d, 1m; "" below a minute
std::string IntSecondToTimeStringForInn(int sec);             // 24:00:01
std::string IntSecondToTimeStringForUpgrade(int sec);         // 24h, 1m1s: only the units above 0
std::string IntSecondToTimeStringForCare(int sec, int color); // the same: red and marked above 0, red below, blue at 0
std::string IntSecondToTimeLabel(int sec);                    // 1h0m5s, 1h
std::string IntSecondToTimeLabel_HMS(int sec);                // 1h 0m 5s
std::string IntSecondToTimeLabel_HMS_V2(int sec);             // 24h 0m, 1m 5s, 5s
std::string IntSecondToTimeLabel2(int sec, int reduce_time);  // 1m1s (-10s): what a buff takes off, a negative number

// The largest unit, and the next one unless the text has to be short.
std::string GetStringTimeSpan_HM(Duration, bool longState);                                      // 2d 0h, 2d
std::string IntTimeSpanToTimeStringForLab(Duration, std::string_view addString, bool shotState); // 2d left
std::string IntTimeSpanToTimeStringForProduct(Duration, bool shotState); // 1h 5m, 1h; "" below a second

} // namespace quillhaven
