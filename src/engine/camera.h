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
    Camera();
    ~Camera() override;

    float depth = 0;     // a higher one draws over a lower one
    uint32_t layers = 0; // a bit for each; 0: the layer of its own object
    bool orthographic = false;
    // Of an orthographic view, in world units, on a screen of 16:9 or wider; a narrower one shows more above and below.
    float halfHeight = 1;
    float fieldOfView = 13.2; // vertical, in degrees
    bool main = false;

    bool draws(int layer) const { return layers ? layers >> layer & 1 : layer == object().layer; }

    // Viewport: 0…1 from the lower left; z is the distance along the view, negative behind the camera.
    vec3 worldToViewport(vec3) const;
    vec2 worldToScreen(vec3) const;
    vec3 viewportToWorld(vec3) const;
    vec3 screenToWorld(vec2 pixel, float distance = 0) const;
    Ray screenRay(vec2 pixel) const;
    // From the world to pixels, both to be divided by w; z is the distance along the view. For drawing much at once.
    glm::mat4 worldToPixels() const;

    static void describe(Class<Camera>);

private:
    glm::mat4 pose() const;
    vec2 halfView() const; // of an orthographic view, or of a perspective one at distance 1
};

vec2 screenSize();                       // in pixels
Ref<Camera> mainCamera();                // on or off
Ref<Camera> cameraOfLayer(int layer);    // the topmost that draws it
std::vector<Ref<Camera>> shownCameras(); // in drawing order

} // namespace engine
