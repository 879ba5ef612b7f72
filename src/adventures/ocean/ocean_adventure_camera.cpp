/*
 * Turns drags, pinches and clicks into moves of the camera over the map, and into picks of what
 * lies under a place. Drag shifts it in x and z, Zoom slides it along its line of sight, and both
 * refuse a step that leads further out of gCameraLimit. on_create must come first: it finds the
 * camera and keeps the angles that Zoom sets again.
 */
#include "adventures/ocean/ocean_adventure_camera.h"

#include "engine/field/hit_box.h"

namespace quillhaven
{

namespace
{

constexpr float shortestWay = 1e-5f;

// Beyond a limit the way back stays open: at 12 with high 10, a step of -1 passes and a step of 1
// doesn't.
bool IsInward(float step, float at, float low, float high)
{
    return step > 0 ? at < high : at > low;
}

} // namespace

void OceanAdventureCamera::on_create()
{
    gCamera = object().get<Camera>();
    gOriginQua = object().angles();
}

void OceanAdventureCamera::Drag(vec2 way)
{
    const float length = glm::length(way);
    if (length <= shortestWay)
        return;
    // The camera goes against the finger by a fixed length: a way of (30, 40) gives (-0.06, -0.08)
    // at an offset of 0.1.
    const vec2 step = -way / length * gMobileMoveOffset;
    const vec3 from = object().position();
    vec3 to = from;
    if (IsInward(step.x, from.x, gCameraLimit.left, gCameraLimit.right))
        to.x += step.x;
    if (IsInward(step.y, from.z, gCameraLimit.back, gCameraLimit.front))
        to.z += step.y;
    object().setPosition(to);
}

void OceanAdventureCamera::Zoom(float amount)
{
    vec3 at = object().position();
    if (amount == 0 || !IsInward(-amount, at.y, gCameraLimit.bottom, gCameraLimit.top))
        return;
    const vec3 forward = glm::normalize(vec3(object().localMatrix()[2]));
    at += forward * amount * gMobileZoomOffset;
    // Past a limit it slides back along the line of sight: at height 4.8 with bottom 5 and
    // forward.y -0.5, by 0.4.
    if (const float height = glm::clamp(at.y, gCameraLimit.bottom, gCameraLimit.top); height != at.y)
    {
        at += forward * ((height - at.y) / forward.y);
        at.y = height;
    }
    object().setPosition(at);
    object().setAngles(gOriginQua);
}

void OceanAdventureCamera::Click(vec2 place)
{
    UpClickWork(Pick(place));
}

void OceanAdventureCamera::DownClick(vec2 place)
{
    DownClickWork(Pick(place));
}

Ref<Object> OceanAdventureCamera::Pick(vec2 place) const
{
    const auto hits = hitsAlong(gCamera->screenRay({place.x, screenSize().y - place.y}), gRayLength);
    return hits.empty() ? nullptr : hits.front().object;
}

const LayoutClasses oceanAdventureCameraClass{classOf<OceanAdventureCamera>};

void OceanAdventureCamera::sOceanCameraLimit::describe(Class<sOceanCameraLimit> c)
{
    using T = sOceanCameraLimit;
    c.fields<&T::left, &T::right, &T::back, &T::front, &T::bottom, &T::top>();
}

void OceanAdventureCamera::describe(Class<OceanAdventureCamera> c)
{
    using T = OceanAdventureCamera;
    c.fields<&T::gCameraLimit, &T::gMobileMoveOffset, &T::gMobileZoomOffset, &T::gEditorMoveOffset,
             &T::gEditorZoomOffset>();
}

} // namespace quillhaven
