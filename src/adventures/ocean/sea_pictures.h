// How the pictures of the sea are drawn.
#pragma once

#include "core/game.h"
#include "engine/drawable.h"

namespace engine
{
struct Picture;
}

namespace quillhaven
{

struct SeaPose
{
    vec2 middle, size; // in pixels; a negative height hangs upside down
    float lean = 0;    // in radians, to the right
    bool isMirrored = false;
};

void DrawOnSea(Brush&, const Picture&, const SeaPose&, Color);

} // namespace quillhaven
