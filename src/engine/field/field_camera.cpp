/*
 * Places and turns cameras by angles in degrees, where a positive pitch looks down and yaw 0 looks
 * along z.
 */
#include "engine/field/field_camera.h"

#include <cmath>

namespace engine
{

void orbit(Object& camera, vec3 place, float yaw, float height, float distance)
{
    const float angle = glm::radians(yaw);
    const vec3 forward(std::sin(angle), 0, std::cos(angle));
    // Height 10 and distance 10 give a pitch of 45 degrees; `distance` is measured along the
    // ground.
    camera.setWorldPosition(place + vec3(0, height, 0) - forward * distance);
    camera.setWorldAngles({glm::degrees(std::atan2(height, distance)), yaw, 0});
}

void face(Object& camera, vec3 place)
{
    const vec3 way = place - camera.worldPosition();
    const float pitch = std::atan2(-way.y, std::hypot(way.x, way.z));
    camera.setWorldAngles({glm::degrees(pitch), glm::degrees(std::atan2(way.x, way.z)), 0});
}

} // namespace engine
