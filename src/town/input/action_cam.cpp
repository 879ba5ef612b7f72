#include "town/input/action_cam.h"

#include "engine/field/field_camera.h"

namespace quillhaven
{

void actionCam::on_update()
{
    if (!field_look_object)
        return;
    cam_height = 25 + std::max(0.f, cam_dist - 1) * 6.25f; // from farther away, more from above
    orbit(object(), field_look_object->worldPosition(), field_look_object->worldAngles().y, cam_height * cam_dist,
          distance * cam_dist);
}

void actionCam::describe(Class<actionCam> c)
{
    c.field("field_look_object", &actionCam::field_look_object).field("cam_dist", &actionCam::cam_dist);
}

} // namespace quillhaven
