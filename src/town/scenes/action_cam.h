// The town's camera. It looks at a point on the ground: one that the player moves, or, while a little scene is played,
// one that the scene moves (see action_cam_manager.h).
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"

namespace quillhaven
{

class actionCam : public Component
{
public:
    bool field_cam_state = true; // false: the view is the scene's

    // The player's view
    Ref<Object> field_look_object;
    float cam_dist = 1.4f;                                                 // greater is farther away
    float cam_dist_prev = 1.4f, cam_dist_target = 1.4f, cam_zoom_time = 0; // on the way from one to the other
    float distance = 40;
    float cam_height() const;
    void Aim(); // at once; it does so at the end of every frame

    // The scene's view
    Ref<Object> action_look_object;
    float action_cam_dist = 1.4f, action_cam_height = 30, action_distance = 40;
    float action_cam_fan_height = 0, action_cam_fan_width = 0; // so far above and to the right of it the camera faces

    void ArrageCameraToField(); // the scene's view becomes that of the player

    // For controls that tune the view which is shown.
    void SetCamZoom(float);
    void SetCamRotate(float yaw);
    void SetLookObjLeftRight(float offset); // from where the player's view began
    void SetLookObjUpDown(float offset);

    void on_start() override;
    void on_late_update() override { Aim(); } // what it looks at has moved

    static void describe(Class<actionCam>);

private:
    Object& LookObject() const { return field_cam_state ? *field_look_object : *action_look_object; }

    vec3 lookObj_Pos{0};
    Ref<Label> zoom_Label;
};

// A view of the town that no scene moves.
class viewCam : public Component
{
public:
    Ref<Object> look_object;
    float cam_dist = 1.4f, distance = 40;

    void SetCamZoom(float);

    void on_late_update() override;

    static void describe(Class<viewCam>);

private:
    Ref<Label> zoom_Label;
};

} // namespace quillhaven
