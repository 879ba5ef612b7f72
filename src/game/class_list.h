// The classes of this folder that layouts may name.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

ClassList coreClasses();

} // namespace quillhaven
