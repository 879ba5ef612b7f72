// Where the table of guides puts things: by their upper left corner, from the middle of the screen.
#pragma once

#include <vector>

#include "core/resolution_manager.h"

namespace quillhaven
{

inline vec2 PairOf(const std::vector<int>& values) // 0 of a list that is too short
{
    return values.size() < 2 ? vec2(0) : vec2(values[0], values[1]);
}

inline vec2 CentreFrom(const std::vector<int>& corner, vec2 size)
{
    return PairOf(corner) + size * vec2(0.5f, -0.5f);
}

// A larger screen has more room outside: `resolution` tells which coordinates keep to its edges.
inline vec2 OutwardFrom(vec2 place, int resolution)
{
    const vec2 margin = ResolutionManager::Instance()->ResVec();
    const bool movesX = resolution == 1 || resolution == 2, movesY = resolution == 1 || resolution == 3;
    return {movesX ? (place.x > 0 ? margin.x : -margin.x) : 0, movesY ? (place.y > 0 ? margin.y : -margin.y) : 0};
}

} // namespace quillhaven
