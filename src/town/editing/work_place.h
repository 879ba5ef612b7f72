// Where the player has last sown, harvested or built. What opens by itself leaves it in view.
#pragma once

#include "core/game.h"
#include "engine/vectors.h"

namespace quillhaven
{

struct FieldUnit;

void RememberWorkAt(const FieldUnit&);
vec3 WorkPlace(); // its middle, on the ground

} // namespace quillhaven
