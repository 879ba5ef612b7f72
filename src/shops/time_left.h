// How long offers last.
#pragma once

#include <string>

#include "core/game.h"
#include "engine/time_values.h"

namespace quillhaven
{

std::string DaysLeftText(Instant end); // "3d"; "0d" on the last day, and after it

} // namespace quillhaven
