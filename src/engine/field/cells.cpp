/*
 * Converts between places in the world and cells of the ground.
 */
#include "engine/field/cells.h"

#include <cmath>

namespace engine
{

Cell cellUnder(vec3 place)
{
    // Row 0 reaches from z -1 up to, but not including, 0: z -0.5 gives 1 - 1 = 0.
    return {int(std::floor(place.x)), -int(std::floor(place.z)) - 1};
}

vec3 cellCorner(Cell cell)
{
    return {cell.column, 0, -cell.row};
}

vec3 cellCentre(Cell cell)
{
    return cellCorner(cell) + vec3(0.5f, 0, -0.5f);
}

std::optional<vec3> groundHit(const Ray& ray)
{
    const float distance = -ray.from.y / ray.direction.y;
    // A level ray divides by zero; a negative distance lies behind its start.
    if (!std::isfinite(distance) || distance < 0)
        return {};
    const vec3 hit = ray.from + ray.direction * distance;
    return vec3(hit.x, 0, hit.z);
}

} // namespace engine
