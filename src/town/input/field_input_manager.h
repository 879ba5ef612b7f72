// What the player does in the town with fingers or mouse, and the camera that follows.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"
#include "town/input/ui_progress_sprite.h"
#include "town/map/field_unit_type.h"

namespace quillhaven
{

enum class e_CameraMode
{
    NONE,
    MOVE_TO_TARGET,
    MOVE_TO_SHAKE,
    MOVE_TO_BUILD_TARGET,
};

class FieldInputManager : public NamedManager<FieldInputManager>
{
public:
    static constexpr const char* objectName = "_FieldInputManager";

    e_CameraMode camMode = e_CameraMode::NONE;
    vec3 target_pos{0};         // on the ground
    Ref<Object> lookObject;     // on which the camera stays
    bool obj_move_flag = false; // the player moves something: the camera stands
    float scroll_speed = 40, zoom_speed = 4;

    Ref<UIProgressSprite> touchRingUI_SC; // while the town is there
    Ref<Object> showEditCastleSkinUI;     // while the player looks for a new look of the castle
    bool fieldDgCashCompActive = false;

    void Init() { camMode = e_CameraMode::NONE; }
    void LoadGameObject(); // finds its things in a town that was entered
    void CleanTouchState() { obj_move_flag = false; }
    void ResetEventEndReward() {}
    void Clean_SelectObject() {}
    void Reset_SelectObject() { Clean_SelectObject(); } // and what was selected looks as usual again
    bool MoveToCameraAndSelect_UnitObject(FIELD_UNIT_TYPE) { return false; } // false: there is none
    void OpenUnitBuildUI(bool) {}
    void Close_EditUI_CANCEL(float /*delay*/, bool /*keepEdit*/) {}
    void ZoomPrevTarget() {} // back to where the camera was before it moved by itself
    void ZoomDistance(float dist);
    vec3 GetCurWorldCenter() const; // what the player looks at

    void SelectUnitObjectScreenShot(); // takes the picture at once

    void on_update() override; // the camera arrives at once
};

} // namespace quillhaven
