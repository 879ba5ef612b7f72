// Keeps the camera on a point of the town: it stands behind the look object, as that is turned, and faces it. Disable
// it while something else moves the camera.
#pragma once

#include "engine/classes.h"

namespace engine
{

class FieldCamera : public Component
{
public:
    Ref<Object> lookObject;
    float zoom = 1.4f; // greater is farther away

    void on_update() override;

    static void describe(Class<FieldCamera>);
};

// Puts a camera behind a place and above it, and has it face that place.
void orbit(Object& camera, vec3 place, float yaw, float height, float distance);

} // namespace engine
