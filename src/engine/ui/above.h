// What the objects above one mean for it.
#pragma once

#include "engine/object.h"

namespace engine
{

float shownAlpha(const Object&);          // its own, times those above
bool isCutOff(const Object&, vec2 pixel); // by a clipping panel, at that place
Ref<Object> screenOf(Object&);            // screens stand side by side below the 2D root

} // namespace engine
