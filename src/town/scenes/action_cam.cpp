/*
 * Places the town's camera at the end of each frame by orbiting it around a look object. actionCam
 * keeps two sets of values, the player's and the scene's, and field_cam_state picks the one that
 * Aim and the tuning controls use. The scene's set can be filled from the player's, so that a shot
 * starts from what is on screen. viewCam does the same for a single view.
 */
#include "town/scenes/action_cam.h"

#include "core/game_engine_manager.h"
#include "core/state_manager.h"
#include "engine/camera.h"
#include "engine/field/field_camera.h"
#include "engine/text.h"
#include "town/scenes/action_cam_manager.h"

namespace quillhaven
{

namespace
{

// From farther away, more from above.
float HeightAt(float cam_dist)
{
    // Up to a cam_dist of 1 this is 25. At 1.4 it is 27.5, which callers multiply by cam_dist once
    // more, for a height of 38.5.
    return 25 + std::max(0.f, cam_dist - 1) * 6.25f;
}

void LookAt(Object& camera, const Object& place, float height, float distance)
{
    orbit(camera, place.worldPosition(), place.worldAngles().y, height, distance);
}

void Zoom(const Object& camera, float& cam_dist, float value, const Ref<Label>& label)
{
    // Without perspective, moving the camera away would not make things smaller, so the zoom sets
    // the visible half height instead.
    if (GameEngineManager::Instance()->usePerspactiveCam)
        cam_dist = value;
    else
        camera.get<Camera>()->halfHeight = value;
    if (label)
        label->text = toText(cam_dist);
}

} // namespace

float actionCam::cam_height() const
{
    return HeightAt(cam_dist);
}

void actionCam::on_start()
{
    // The tuning offsets are measured from this place, so it is kept before anything moves the
    // object.
    if (field_look_object)
        lookObj_Pos = field_look_object->position();
    ActionCamManager::Instance()->Init();
}

void actionCam::Aim()
{
    if (StateManager::Instance()->activeChangeScene || !(field_cam_state ? field_look_object : action_look_object))
        return;
    if (field_cam_state)
        return LookAt(object(), *field_look_object, cam_height() * cam_dist, distance * cam_dist);
    LookAt(object(), *action_look_object, action_cam_height * action_cam_dist, action_distance * action_cam_dist);
    // The camera's own right, so it can be taken only after LookAt has turned the camera. The face
    // call then turns it again without moving it.
    const vec3 right = object().toWorld({1, 0, 0}) - object().worldPosition();
    face(object(),
         action_look_object->worldPosition() + vec3(0, action_cam_fan_height, 0) + right * action_cam_fan_width);
}

void actionCam::ArrageCameraToField()
{
    // Both look objects must exist here. The height is copied before its multiplication by the
    // zoom, since Aim multiplies the scene's values too.
    action_look_object->setPosition(field_look_object->position());
    action_look_object->setAngles(field_look_object->angles());
    action_cam_height = cam_height();
    action_cam_dist = cam_dist;
    action_cam_fan_height = action_cam_fan_width = 0;
}

void actionCam::SetCamZoom(float value)
{
    Zoom(object(), field_cam_state ? cam_dist : action_cam_dist, value, zoom_Label);
    // The target follows, so that it doesn't keep an older zoom.
    if (field_cam_state)
        cam_dist_target = cam_dist;
}

void actionCam::SetCamRotate(float yaw)
{
    const vec3 angles = LookObject().angles();
    LookObject().setAngles({angles.x, yaw, angles.z});
}

void actionCam::SetLookObjLeftRight(float offset)
{
    // Sets the place anew instead of adding to it: an offset of 2 given twice still means 2, and
    // an earlier up or down offset is dropped.
    LookObject().setPosition(lookObj_Pos + vec3(offset, 0, 0));
}

void actionCam::SetLookObjUpDown(float offset)
{
    LookObject().setPosition(lookObj_Pos + vec3(0, offset, 0));
}

const LayoutClasses actionCamClasses{classOf<actionCam>, classOf<viewCam>};

void actionCam::describe(Class<actionCam> c)
{
    c.fields<&actionCam::field_look_object, &actionCam::cam_dist, &actionCam::action_look_object,
             &actionCam::zoom_Label>();
}

void viewCam::SetCamZoom(float value)
{
    Zoom(object(), cam_dist, value, zoom_Label);
}

void viewCam::on_late_update()
{
    if (look_object)
        LookAt(object(), *look_object, HeightAt(cam_dist) * cam_dist, distance * cam_dist);
}

void viewCam::describe(Class<viewCam> c)
{
    c.fields<&viewCam::look_object, &viewCam::cam_dist, &viewCam::zoom_Label>();
}

} // namespace quillhaven
