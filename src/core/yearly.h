// What comes each year, as the buildings of a season: its time begins in the year 00.
//
//     {"001201000000", "010301000000"} // all winter
#pragma once

#include "core/game.h"
#include "engine/time_values.h"

namespace quillhaven
{

struct TimeWindow
{
    Instant start, end;
};

TimeWindow ThisYears(const TimeWindow&, Instant now); // the one that is on, or comes next; any other as it is

} // namespace quillhaven
