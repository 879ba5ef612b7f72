// On each flag that shows where the town can grow.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class FlagFogScript : public Component
{
public:
    int fog_index = 0; // the area; 0: the flag is free
};

} // namespace quillhaven
