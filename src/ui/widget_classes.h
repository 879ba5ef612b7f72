// The widgets of this folder that layouts may name.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

ClassList widgetClasses();

} // namespace quillhaven
