// A colour of the town as the hours change it.
#pragma once

#include "engine/vectors.h"

namespace engine
{

struct Hours
{
    Color day, evening, night;

    Color at(float darkness) const // 0 by day, 1 at night; mornings are like evenings
    {
        return darkness < 0.5f ? mix(day, evening, darkness * 2) : mix(evening, night, darkness * 2 - 1);
    }
};

} // namespace engine
