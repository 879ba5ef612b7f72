#include "engine/field/field_camera.h"

namespace engine
{

void FieldCamera::on_update()
{
    if (!lookObject)
        return;
    const float height = 25 + std::max(0.f, zoom - 1) * 6.25f; // from farther away, more from above
    orbit(object(), lookObject->worldPosition(), lookObject->worldAngles().y, height * zoom, 40 * zoom);
}

void FieldCamera::describe(Class<FieldCamera> c)
{
    c.field("lookObject", &FieldCamera::lookObject).field("zoom", &FieldCamera::zoom);
}

void orbit(Object& camera, vec3 place, float yaw, float height, float distance)
{
    const float angle = glm::radians(yaw);
    const vec3 forward(std::sin(angle), 0, std::cos(angle));
    camera.setWorldPosition(place + vec3(0, height, 0) - forward * distance);
    camera.setWorldAngles({glm::degrees(std::atan2(height, distance)), yaw, 0});
}

} // namespace engine
