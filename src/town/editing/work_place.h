// Where the player has last sown, harvested or built, on the ground. What opens by itself leaves it in view.
#pragma once

#include "core/game.h"
#include "engine/vectors.h"

namespace quillhaven
{

inline vec3 workPlace{0};

} // namespace quillhaven
