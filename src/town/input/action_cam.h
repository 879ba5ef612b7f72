// The town's camera. It looks at a point on the ground: one that the player moves, or, while a little scene is played,
// one that the scene moves.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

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
    float cam_height = 30, distance = 40;

    void on_update() override;

    static void describe(Class<actionCam>);
};

} // namespace quillhaven
