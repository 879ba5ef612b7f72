#include "town/people/steps.h"

#include <cmath>

#include "engine/world.h"

namespace quillhaven
{

bool StepTo(Object& walker, vec3 place, float speed)
{
    const vec3 way = place - walker.worldPosition();
    const float left = glm::length(way), step = speed * float(Time::frame);
    walker.setWorldPosition(step < left ? walker.worldPosition() + way * (step / left) : place);
    return step >= left;
}

void TurnTo(Object& walker, vec3 place)
{
    const vec3 way = place - walker.worldPosition();
    if (way.x != 0 || way.z != 0)
        walker.setWorldAngles({0, glm::degrees(std::atan2(way.x, way.z)), 0});
}

} // namespace quillhaven
