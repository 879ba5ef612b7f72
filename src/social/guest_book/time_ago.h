#pragma once

#include <string>

#include "core/game.h"
#include "engine/time_values.h"

namespace quillhaven
{

std::string TimeAgo(Instant); // in one unit, or "just now"

} // namespace quillhaven
