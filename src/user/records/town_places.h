// Places in the town, and what is kept of them.
#pragma once

#include <cstdint>

#include "core/game.h"
#include "engine/object.h"
#include "engine/time_values.h"
#include "engine/vectors.h"

namespace quillhaven
{

// A cell of the map.
struct s_FieldPosition
{
    int x = 0, z = 0;

    vec3 toVector3() const { return {x + 0.5f, 0, -(z + 0.5f)}; } // its middle in the world
};

// A cell in which monsters appear.
struct s_FieldRegenPosition
{
    int positionIndex = 0; // from 1; 0 is no cell
    s_FieldPosition position;
    bool use = false; // taken

    s_FieldRegenPosition() = default;
    s_FieldRegenPosition(int x, int z, int index) : positionIndex(x && z ? index + 1 : 0), position{x, z} {}
};

// Where somebody is heading: nobody else goes there.
struct s_VipPos
{
    int64_t vipGuid = 0; // the visitor, or the player for the citizens
    vec3 vipPos{0};
};

// Covers a part of the map that is not open yet.
struct s_FogBox
{
    Ref<Object> _fogbox;
    bool _used = false;
};

} // namespace quillhaven
