// What the player has selected in the town, and the ring that fills while he holds it.
#include "core/state_manager.h"
#include "engine/camera.h"
#include "town/editing/field_input_manager.h"
#include "town/scenes/action_cam.h"
#include "town/scenes/town_camera.h"
#include "town/units/field_unit_manager.h"
#include "town/views/unit_parts.h"
#include "tutorial/slots.h"

namespace quillhaven
{

void FieldInputManager::Select(Object& root, SELECT_OBJ_TYPE type, e_EditMode mode)
{
    selectObj = {.selectObject = root, .isTouch = true, .editMode = mode, .object_type = type};
    selectObj.oriPosition = root.worldPosition();
}

void FieldInputManager::Hold(const Ref<FieldUnitObject>& touched)
{
    Select(touched->object(), SELECT_OBJ_TYPE::UNIT_OBJECT, e_EditMode::Touching);
    selectObj.fieldUnitObject = touched;
    ActiveTouchRing();
}

bool FieldInputManager::MoveToCameraAndSelect_UnitObject(FIELD_UNIT_TYPE type)
{
    constexpr float allOfIt = 1.5f, nearby = 0.7f; // of the camera
    const auto unit = PartOf<FieldUnitObject>(FieldUnitManager::Instance()->GetUnitOfType(type));
    if (!unit)
        return false;
    Clean_SelectObject();
    Select(unit->object(), SELECT_OBJ_TYPE::UNIT_OBJECT, e_EditMode::Touching);
    selectObj.fieldUnitObject = unit;
    SelectObject_ANI_TOUCH();
    FieldCamMoveToTarget(unit->object(), true, type == FIELD_CASTLE || type == FIELD_POTAL ? allOfIt : nearby);
    return true;
}

void FieldInputManager::Clean_SelectObject()
{
    if (HeldUnit() || TriesLooks())
        return; // only the player ends that
    if (selectObj.fieldUnitObject)
        Light(*selectObj.fieldUnitObject, FieldUnitObject::Normal);
    if (selectObj.object_type == SELECT_OBJ_TYPE::EVENT_OBJECT)
        StateManager::Instance()->activeFieldEditState = false; // it was shown so
    selectObj = {};
    HideTouchRing();
}

// What is being built shows its site.
void FieldInputManager::Light(FieldUnitObject& unit, FieldUnitObject::Look look)
{
    if (IsSite(*unit.fieldUnit))
        unit.ChangeShaderForStage(look);
    else
        unit.ChangeShader(look);
}

// Over the middle of what is held, and larger from nearby.
void FieldInputManager::ActiveTouchRing()
{
    const auto camera = mainCamera(), uiCamera = cameraOfLayer(touchRingUI_SC->object().layer);
    Object& ring = touchRingUI_SC->object();
    const auto frame = selectObj.selectObject->child(0);
    const vec3 place = frame ? frame->worldPosition() : selectObj.oriPosition;
    if (uiCamera)
        ring.setWorldPosition(vec3(vec2(uiCamera->viewportToWorld(camera->worldToViewport(place))), 0));
    ring.setScale(vec3(3 - ViewCam()->cam_dist));
    ring.setActive(true);
    touchRingUI_SC->On_Touch();
}

void FieldInputManager::HideTouchRing()
{
    if (!touchRingUI_SC)
        return;
    touchRingUI_SC->Off_Touch();
    touchRingUI_SC->object().setActive(false);
}

} // namespace quillhaven
