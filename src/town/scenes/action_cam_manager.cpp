/*
 * Moves the scene's view of actionCam from shot to shot and back to the player's. Play and
 * MoveToActiveFieldCamera hand a shot to Begin, which stores it and either jumps there or leaves
 * the way to on_update, where Glide takes one step a frame. The state tells whether a shot is
 * under way, holds or is returning. Init must have found the camera first; until then, requests
 * for shots do nothing.
 */
#include "town/scenes/action_cam_manager.h"

#include <cmath>

#include "town/ground/game_light_manager.h"
#include "town/scenes/action_cam.h"

namespace quillhaven
{

namespace
{

vec3 PlaceOf(const s_FieldActionData& shot)
{
    return {shot.cameraview_x, shot.cameraview_y, shot.cameraview_z};
}

// The short way round, or the long one for a negative direction.
float TurnBetween(float yaw, float target, float direction)
{
    // The remainder lies between -180 and 180. From 350 to 10 it is 20, and a negative direction
    // makes that 20 - 360 = -340. A way of 0 stays 0 instead of becoming a full turn.
    const float way = std::remainder(target - yaw, 360.f);
    return direction < 0 && way != 0 ? way - std::copysign(360.f, way) : way;
}

float Towards(float value, float target, float step)
{
    // Returns the target itself once it is within a step, so it never overshoots and Glide may
    // compare with ==.
    return std::abs(target - value) <= step ? target : value + std::copysign(step, target - value);
}

// From afar a share of the way, then so many cells.
vec3 Towards(vec3 place, vec3 target, float speed, float frames)
{
    const float distance = glm::distance(place, target);
    // The power makes the pace independent of the frame rate: at a speed of 0.1, one frame leaves
    // 0.9 of the way and two leave 0.81. Shares alone would never quite arrive, hence the even
    // steps over the last cell.
    if (distance > 1)
        return glm::mix(target, place, std::pow(1 - std::clamp(speed, 0.f, 1.f), frames));
    return distance <= speed * frames ? target : place + (target - place) * (speed * frames / distance);
}

} // namespace

void ActionCamManager::Init()
{
    camScript = world().first<actionCam>();
    cur_act_cam_state = CAM_INIT;
}

void ActionCamManager::PlayActionCamera(int index, bool keep)
{
    if (Play(index, keep))
        GameLightManager::Instance()->PlaySnow(false);
}

void ActionCamManager::PlayActionCameraOne(int index)
{
    // The first shot starts from the player's view and later ones from the shot before, until
    // MoveToActiveFieldCamera clears the flag.
    if (Play(index, IsContinue))
        IsContinue = true;
}

bool ActionCamManager::Play(int index, bool keep)
{
    const s_FieldActionData& shot = fieldActionAllData.find(index);
    if (!camScript || shot.index == 0)
        return false;
    // Must come before Begin, which measures the turn from the present angle of the scene's look
    // object.
    if (!keep)
        camScript->ArrageCameraToField();
    // Also before Begin: a jump calls SetCamRotate, which would turn the player's look object
    // while this is still true.
    camScript->field_cam_state = false;
    Begin(shot, CAM_PLAY);
    return true;
}

void ActionCamManager::MoveToActiveFieldCamera(int camera_act)
{
    // Comes before the check, so the snow returns even if the player's view is already shown.
    GameLightManager::Instance()->PlaySnow(true);
    if (!camScript || camScript->field_cam_state)
        return;
    IsContinue = false;
    const vec3 place = camScript->field_look_object->position();
    // The way back is a shot like others, built from the player's view as it is now. A direction
    // of 1 takes the short way round.
    Begin({.camera_act = camera_act,
           .cameraview_x = place.x,
           .cameraview_y = place.y,
           .cameraview_z = place.z,
           .camera_distance = camScript->cam_dist,
           .camera_height = camScript->cam_height(),
           .camera_rotate = camScript->field_look_object->angles().y,
           .camera_rotate_dir = 1,
           .cameramove_speed = 0.1f,
           .rotationLR_speed = 5,
           .rotationUD_speed = 5,
           .camera_HUD_speed = 1},
          CAM_PLAY_OUT);
}

void ActionCamManager::ActiveFieldCamera()
{
    if (!camScript)
        return;
    camScript->ArrageCameraToField();
    camScript->field_cam_state = true;
}

void ActionCamManager::Begin(const s_FieldActionData& shot, ACT_CAM_STATE state)
{
    // A copy, as the shot may be a temporary, and Glide needs it for many frames.
    cur_FieldActionData = shot;
    cur_act_cam_state = state;
    turn = TurnBetween(camScript->action_look_object->angles().y, shot.camera_rotate, shot.camera_rotate_dir);
    if (shot.camera_act == 0)
        Jump();
}

void ActionCamManager::Jump()
{
    const s_FieldActionData& shot = cur_FieldActionData;
    // Glide derives the angle from what is left to turn, so a remainder here would swing the view
    // away again. The state stays as Begin set it, and the next update finds the shot arrived.
    turn = 0;
    camScript->action_look_object->setPosition(PlaceOf(shot));
    camScript->SetCamRotate(shot.camera_rotate);
    camScript->action_cam_dist = shot.camera_distance;
    camScript->action_cam_height = shot.camera_height;
    camScript->action_cam_fan_height = shot.camera_fan_UD;
    camScript->action_cam_fan_width = shot.camera_fan_LR;
}

void ActionCamManager::on_update()
{
    if (!camScript || camScript->field_cam_state)
        return;
    if (cur_act_cam_state == CAM_PLAY && Glide())
        cur_act_cam_state = CAM_PLAY_END;
    else if (cur_act_cam_state == CAM_PLAY_OUT && Glide())
        cur_act_cam_state = CAM_PLAY_OUT_END;
    else if (cur_act_cam_state == CAM_PLAY_OUT_END)
    {
        // Happens one update after the arrival, so CAM_PLAY_OUT_END can be seen in between.
        camScript->field_cam_state = true;
        cur_act_cam_state = CAM_OFF;
    }
}

// A step of the way; true once all has arrived. The speeds are those of a sixtieth of a second.
bool ActionCamManager::Glide()
{
    // A frame of a thirtieth of a second counts as 2.
    const float frames = float(Time::frame * 60);
    const s_FieldActionData& shot = cur_FieldActionData;
    const auto glide = [&](float& value, float target, float speed) {
        value = Towards(value, target, speed * frames);
        return value == target;
    };
    Object& look = *camScript->action_look_object;
    look.setPosition(Towards(look.position(), PlaceOf(shot), shot.cameramove_speed, frames));
    // An array rather than a chain of &&, which would stop at the first value still on its way and
    // leave the rest standing.
    const bool haveArrived[] = {
        look.position() == PlaceOf(shot),
        glide(camScript->action_cam_dist, shot.camera_distance, shot.camera_HUD_speed),
        glide(camScript->action_cam_height, shot.camera_height, shot.camera_HUD_speed),
        glide(turn, 0, shot.rotationLR_speed * std::abs(shot.camera_rotate_dir)),
        glide(camScript->action_cam_fan_width, shot.camera_fan_LR, shot.rotationLR_speed),
        glide(camScript->action_cam_fan_height, shot.camera_fan_UD, shot.rotationUD_speed),
    };
    // From 350 to 10 the turn starts at 20, so the angle runs from -10, the same as 350, up to 10.
    camScript->SetCamRotate(shot.camera_rotate - turn);
    return std::ranges::all_of(haveArrived, std::identity());
}

} // namespace quillhaven
