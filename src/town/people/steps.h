// How somebody gets from one place to another.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

// One frame's way, straight there, in cells a second. True once they have arrived.
bool StepTo(Object& walker, vec3 place, float speed);

void TurnTo(Object& walker, vec3 place); // about the vertical axis

} // namespace quillhaven
