// Where a finger points at a building: below its middle, but for those that are tall, flat or far from their corner.
#pragma once

#include "engine/vectors.h"

namespace quillhaven
{

inline engine::vec3 GapOver(int unitIndex)
{
    switch (unitIndex)
    {
    case 47:
        return {0, 1.5, 0};
    case 201:
        return {0, 0, 0};
    case 299:
        return {-1.5, 0.5, 0};
    case 355:
        return {8.5, 5.5, 0};
    case 587:
    case 636:
    case 663:
    case 881:
        return {6.4, 3.5, 0};
    case 757:
        return {2.8, 3.8, 0};
    default:
        return {0, -0.5, 0};
    }
}

} // namespace quillhaven
