// Cameras turn places in the world into places on the screen. World: left-handed, y up. Screen: pixels, y down.
#pragma once

#include <cstdint>

#include "engine/classes.h"

namespace engine
{

struct Ray
{
    vec3 from, direction; // of length 1
};

class Camera : public Component
{
public:
    float depth = 0; // a higher one draws over a lower one
    uint32_t layers = 1;
    bool orthographic = false;
    float halfHeight = 1;     // of an orthographic view, in world units
    float fieldOfView = 13.2; // vertical, in degrees
    bool main = false;

    bool draws(int layer) const { return layers >> layer & 1; }

    // Viewport: 0…1 from the lower left; z is the distance along the view, negative behind the camera.
    vec3 worldToViewport(vec3) const;
    vec2 worldToScreen(vec3) const;
    vec3 viewportToWorld(vec3) const;
    vec3 screenToWorld(vec2 pixel, float distance = 0) const;
    Ray screenRay(vec2 pixel) const;
    const glm::mat4& viewProjection() const; // of this frame

    static void describe(Class<Camera>);
};

vec2 screenSize(); // in pixels
Ref<Camera> mainCamera();
Ref<Camera> cameraOfLayer(int layer); // the topmost that draws it

} // namespace engine
