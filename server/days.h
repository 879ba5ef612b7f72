// What begins anew each day: free draws, a board, the packs of a shop. Who counts them keeps when their day ends:
//
//     if (beginsAnew(inn.day))
//         inn.draws = 0;
//
// Two clocks never agree, so a day may begin a moment early, but not while something is left of the last one:
//
//     if (beginsAnew(wheel.day, wheel.turns == 0))
#pragma once

#include <string>

#include "core/game.h"
#include "engine/time_values.h"

namespace quillhaven
{

// True once for each day. The text then tells when that day ends.
bool beginsAnew(std::string& dayEnd, bool isUsedUp = true, std::string_view form = serverTimeForm);

} // namespace quillhaven
