// What flashes up somewhere in the town and is gone again: sparkles, dust, a gust of wind.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

void PlayEffect(const std::string& name, vec3 place, double longest = 5); // in seconds

} // namespace quillhaven
