// What the inn takes for draws, and for others on its hire panel. The game and its server take the same.
#pragma once

#include <cmath>

#include "core/game.h"

namespace quillhaven
{

struct GachaPrice
{
    int full = 0, percentOff = 0;

    int Now() const { return int(std::floor(float(full) * (1 + float(percentOff) * -0.01f))); }
};

inline constexpr int priceOfOthers = 10; // cash

} // namespace quillhaven
