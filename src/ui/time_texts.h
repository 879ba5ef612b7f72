// How long something lasts, as timers and labels show it.
#pragma once

#include <string>

#include "core/game.h"
#include "engine/time_values.h"

namespace quillhaven
{

// In the player's language: the largest unit, and the next one unless that is 0. Never below 0s.
std::string TimeText(Duration);      // "2d 22h", "1h", "5m 3s"
std::string TimeText(int seconds);   // the same, as countdowns ask for it
std::string ShortTimeText(Duration); // "2d", "1h", "5m": on the HUD, where there is no room for more

// With what takes it longer or less.
std::string IntSecondToTimeStringForCare(int sec, int color); // red and marked above 0, red below, blue at 0
std::string IntSecondToTimeLabel2(int sec, int reduce_time);  // and what a buff takes off, a negative number

// As a clock, for what runs before one's eyes. From a day on, nobody watches the seconds: "2d 22h".
std::string IntSecondToTimeString(int sec);         // 59:59, from an hour on 01:00:00
std::string IntSecondToTimeStringForLab(int sec);   // always with hours; never below 00:00:00
std::string IntSecondToTwoDigitTimeString(int sec); // 59:59, from an hour on "1h 20m"

} // namespace quillhaven
