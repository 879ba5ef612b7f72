// A line that runs through the screen from the right and rests in its middle for a while.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

Sequence SlideIn(Ref<Object> line); // and rest
Sequence SlideOut(Ref<Object> line);

} // namespace quillhaven
