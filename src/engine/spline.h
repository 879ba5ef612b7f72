// A curve through points.
#pragma once

#include <algorithm>
#include <span>

#include "engine/vectors.h"

namespace engine
{

// A Catmull-Rom spline from the second point (0) to the last but one (1), evenly by sections.
inline vec2 splineAt(std::span<const vec2> points, float t)
{
    const int sections = int(points.size()) - 3, section = std::min(int(t * float(sections)), sections - 1);
    const float u = t * float(sections) - float(section);
    const vec2 *at = &points[size_t(section)], a = at[0], b = at[1], c = at[2], d = at[3];
    return 0.5f *
           ((3.f * (b - c) - a + d) * u * u * u + (2.f * a - 5.f * b + 4.f * c - d) * u * u + (c - a) * u + 2.f * b);
}

} // namespace engine
