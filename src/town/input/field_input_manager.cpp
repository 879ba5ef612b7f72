#include "town/input/field_input_manager.h"

#include "core/state_manager.h"
#include "town/input/action_cam.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

void FieldInputManager::LoadGameObject()
{
    if (!touchRingUI_SC)
        touchRingUI_SC = world().create("TouchRing").add<UIProgressSprite>();
}

void FieldInputManager::ZoomDistance(float dist)
{
    constexpr float nearest = 0.5f, farthest = 1.8f;
    if (const auto camera = world().first<actionCam>())
        camera->cam_dist = std::clamp(dist, nearest, farthest);
}

vec3 FieldInputManager::GetCurWorldCenter() const
{
    const auto camera = world().first<actionCam>();
    return camera && camera->field_look_object ? camera->field_look_object->worldPosition() : vec3(0);
}

void FieldInputManager::SelectUnitObjectScreenShot()
{
    UiManager::Instance()->GetUiMainScript()->ScreenShotMake();
}

void FieldInputManager::on_update()
{
    if (input().backPressed() && StateManager::Instance()->GetLevel_2_State() == L2_PLAY_FIELD_GAME)
        UiManager::Instance()->AndroidBackBtnClickCall();
    if (camMode == e_CameraMode::NONE)
        return;
    camMode = e_CameraMode::NONE;
    StateManager::Instance()->activeInputHoldState = false;
    if (lookObject && !obj_move_flag)
        lookObject->setWorldPosition(target_pos);
}

} // namespace quillhaven
