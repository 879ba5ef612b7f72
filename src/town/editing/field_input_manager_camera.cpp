// The camera of the town: flights, the glide after a drag, zoom and shaking.
#include <cmath>

#include "core/state_manager.h"
#include "town/editing/field_input_manager.h"
#include "town/scenes/action_cam.h"

namespace quillhaven
{

namespace
{

constexpr float usualScrollSpeed = 40, usualZoomSpeed = 4;
constexpr float nearest = 0.5f, farthest = 1.8f, farthestForPicture = 2.5f; // distances of the camera

// Shares are given for one of sixty frames a second; this is the share for a frame of any length.
float ShareOfFrame(float share)
{
    return 1 - std::pow(1 - std::clamp(share, 0.f, 1.f), float(Time::frame) * 60);
}

} // namespace

Ref<actionCam> FieldInputManager::ViewCam()
{
    if (!cur_viewCam && (cur_viewCam = world().first<actionCam>()))
        cur_viewCam->cam_dist_target = cur_viewCam->cam_dist; // as the scene begins
    return cur_viewCam;
}

vec3 FieldInputManager::GetCurWorldCenter() const
{
    return lookObject ? lookObject->worldPosition() : vec3(0);
}

vec3 FieldInputManager::NearestOnMap(vec3 place) const
{
    return glm::clamp(place, vec3(0, 0, sc_map_height), vec3(sc_map_width, 0, 0));
}

// What lies beyond an edge, or too deep in the far corner, moves straight up or down the screen until it doesn't.
vec3 FieldInputManager::OnMap(vec3 place) const
{
    constexpr float corner = 22; // x - z
    const float down = std::max({0.f, -place.x, place.z, (corner - (place.x - place.z)) / 2});
    const float up = std::max({0.f, place.x - sc_map_width, sc_map_height - place.z});
    return NearestOnMap(place + vec3(1, 0, -1) * (down > 0 ? down : -up));
}

// Fast while it is far away. True once the camera is there.
bool FieldInputManager::Approach()
{
    constexpr float nearby = 0.1f;
    const float speed = scroll_speed > 0 ? scroll_speed : usualScrollSpeed; // else it would never arrive
    const vec3 from = GetCurWorldCenter();
    const float left = glm::distance(from, target_pos);
    const float step = left > nearby ? left * ShareOfFrame(speed / 60) : speed * float(Time::frame);
    const bool arrives = step >= left;
    lookObject->setWorldPosition(arrives ? target_pos : glm::mix(from, target_pos, step / left));
    return arrives;
}

// So closely behind the finger that a slow one keeps its ground, and still soft enough for one that trembles.
void FieldInputManager::Follow()
{
    constexpr float delay = 1 / 120.f; // seconds, at any frame rate
    const float frame = float(Time::frame);
    lookObject->setWorldPosition(glm::mix(GetCurWorldCenter(), target_pos, frame / (frame + delay)));
}

bool FieldInputManager::MovesCamera() const
{
    return camMode != e_CameraMode::NONE || shake.lasts();
}

void FieldInputManager::Fly()
{
    if (camMode == e_CameraMode::NONE)
        return;
    shake.stop();
    glide = vec3(0);
    const auto state = StateManager::Instance();
    const bool placesUnit = camMode == e_CameraMode::MOVE_TO_BUILD_TARGET;
    const bool isFree = !obj_move_flag && state->activeFieldEditState == placesUnit;
    target_pos = OnMap(target_pos);
    if (lookObject && (isFree || state->activeForceMoveLockDrag) && !Approach())
        return;

    scroll_speed = usualScrollSpeed;
    zoom_speed = usualZoomSpeed;
    camMode = e_CameraMode::NONE;
}

// What the finger has moved goes on as fast, and comes to rest.
void FieldInputManager::GlideOn()
{
    constexpr float friction = 40, longest = 1.2f; // speed lost in a second, and seconds
    if (obj_move_flag || glide == vec3(0))
        return;
    const float frame = float(Time::frame);
    const float speed = std::min(glm::length(glide), longest * friction);
    const float slower = std::max(0.f, speed - friction * frame);
    const vec3 direction = glm::normalize(glide);
    const vec3 wanted = GetCurWorldCenter() + direction * ((speed + slower) / 2 * frame);
    target_pos = OnMap(NearestOnMap(wanted));
    lookObject->setWorldPosition(target_pos);
    glide = target_pos == wanted ? direction * slower : vec3(0);
}

void FieldInputManager::ZoomDistance(float dist)
{
    ZoomDistanceFree(std::clamp(dist, nearest, farthest));
}

void FieldInputManager::ZoomDistanceFree(float dist)
{
    const auto camera = ViewCam();
    if (!camera)
        return;
    // Who goes from one screen to the next is on the way back already. Asked for twice, a way still began where it did.
    if (camera->cam_dist_target != dist || camZoomMode != e_CameraZoomMode::MOVE_TO_DISTANCE)
        camera->cam_dist_prev = camera->cam_dist_target;
    if (std::exchange(camera->cam_dist_target, dist) == dist)
        return;
    camera->cam_zoom_time = 0;
    camZoomMode = e_CameraZoomMode::MOVE_TO_DISTANCE;
}

void FieldInputManager::SetScreenShotDist()
{
    if (StateManager::Instance()->activeScreenShotState)
        ZoomDistanceFree(farthestForPicture);
    else if (ViewCam() && ViewCam()->cam_dist_target > farthest)
        ZoomDistance(farthest);
}

void FieldInputManager::ZoomPrevTarget()
{
    if (camZoomMode == e_CameraZoomMode::MOVE_OK)
        ZoomDistance(cur_viewCam->cam_dist_prev);
}

// Ever faster, so that it arrives after 1 / zoom_speed seconds.
void FieldInputManager::StepZoom()
{
    if (camZoomMode != e_CameraZoomMode::MOVE_TO_DISTANCE)
        return;
    actionCam& camera = *cur_viewCam;
    camera.cam_zoom_time += float(Time::frame) * zoom_speed;
    camera.cam_dist = glm::mix(camera.cam_dist, camera.cam_dist_target, ShareOfFrame(camera.cam_zoom_time));
    if (camera.cam_zoom_time < 1 && camera.cam_dist != camera.cam_dist_target)
        return;
    camera.cam_dist = camera.cam_dist_target;
    camZoomMode = e_CameraZoomMode::MOVE_OK;
}

std::optional<vec3> FieldInputManager::GroundUnder(vec2 pixel)
{
    return groundHit(mainCamera()->screenRay(pixel));
}

// By the player's hand, which ends any other. The ground about which it turns keeps its place on the screen.
void FieldInputManager::Zoom(float factor, vec2 about)
{
    actionCam& camera = *cur_viewCam;
    if (!camera.field_cam_state)
        return;
    const auto held = GroundUnder(about);
    const float most = StateManager::Instance()->activeScreenShotState ? farthestForPicture : farthest;
    camera.cam_dist = camera.cam_dist_target = std::clamp(camera.cam_dist * factor, nearest, most);
    camera.Aim();
    if (const auto now = GroundUnder(about); held && now)
        lookObject->setWorldPosition(OnMap(NearestOnMap(GetCurWorldCenter() + *held - *now)));
}

void FieldInputManager::RunPanCamera(float time, float size)
{
    if (!shake.lasts())
        target_pos = GetCurWorldCenter();
    restart(shake, PanCamera(time, size));
}

Sequence FieldInputManager::PanCamera(float time, float size)
{
    constexpr double swing = 1. / 30;
    const double end = Time::game + time;
    Sway(0.25f * size);
    co_await seconds(swing);
    Sway(-0.25f * size);
    co_await seconds(swing);
    do
    {
        Sway(0.15f * size);
        co_await seconds(swing);
        Sway(-0.15f * size);
        co_await seconds(swing);
    } while (Time::game < end);
    Sway(0.12f * size);
    co_await seconds(swing);
    Sway(0);
}

// About the place at which the camera stands.
void FieldInputManager::Sway(float offset)
{
    if (lookObject)
        lookObject->setWorldPosition(target_pos + vec3(0, 0, offset));
}

} // namespace quillhaven
