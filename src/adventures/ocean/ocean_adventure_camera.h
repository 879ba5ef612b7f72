// The camera over the sea: one finger pulls it along, two bring it closer, within the limits of the map.
#pragma once

#include "core/game.h"
#include "engine/camera.h"

namespace quillhaven
{

class OceanAdventureCamera : public Component
{
public:
    struct sOceanCameraLimit // of its place on the map
    {
        float left = 0, right = 0, back = 0, front = 0, bottom = 0, top = 0;

        static void describe(Class<sOceanCameraLimit>);
    };

    sOceanCameraLimit gCameraLimit;
    float gMobileMoveOffset = 0.1f;                           // in a frame of a drag, however fast it is
    float gMobileZoomOffset = 0.1f;                           // for each pixel of a pinch
    float gEditorMoveOffset = 0.1f, gEditorZoomOffset = 0.1f; // the same with a mouse

    // Places and ways on the screen are in pixels, y up.
    void Click(vec2 place);
    void DownClick(vec2 place);
    void Drag(vec2 way);
    void Zoom(float amount); // positive: closer

    void on_create() override;

    static void describe(Class<OceanAdventureCamera>);

private:
    static constexpr float gRayLength = 200;

    Ref<Object> Pick(vec2 place) const;
    void UpClickWork(const Ref<Object>&) {}   // nothing on the sea answers yet
    void DownClickWork(const Ref<Object>&) {} // the same

    Ref<Camera> gCamera;
    vec3 gOriginQua{0};
};

} // namespace quillhaven
