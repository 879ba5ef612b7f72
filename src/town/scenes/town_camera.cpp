/*
 * Steers the town's camera by writing a mode, a target, speeds and a zoom into FieldInputManager.
 * The moves to a place all end in StartMove and differ in the offset and speed they set before.
 * They return at once and don't wait for the camera to arrive.
 */
#include "town/scenes/town_camera.h"

#include "core/resolution_manager.h"
#include "town/editing/field_input_manager.h"

namespace quillhaven
{

namespace
{

constexpr vec3 besideElephantShop{-0.5f, 0, 1.9f};

vec3 BesideUpgraded(FIELD_UNIT_TYPE type)
{
    switch (type)
    {
    case FIELD_CASTLE:
        return {2.04f, 0, 2.52f};
    case FIELD_LAB:
        return {1.22f, 0, 1};
    case FIELD_WHAEL_BOARD:
        return {4.8f, 0, -5.7f};
    case FIELD_ZOO_HOUSE:
    case FIELD_MERGE:
        return {2.6f, 0, 0.2f};
    default:
        return {2.6f, 0, -0.4f};
    }
}

// Drops the height, so an object above the ground doesn't lift the camera's target.
vec3 OnGround(vec3 place)
{
    return {place.x, 0, place.z};
}

void StartMove(vec3 place, bool zoom, float dist)
{
    const auto town = FieldInputManager::Instance();
    town->camMode = e_CameraMode::MOVE_TO_TARGET;
    town->target_pos = OnGround(place);
    // Without zoom, dist is ignored, so the default of 0 never reaches ZoomDistance.
    if (zoom)
        town->ZoomDistance(dist);
}

} // namespace

void FieldCamScrollSpeed(float move_speed)
{
    if (move_speed >= 0)
        FieldInputManager::Instance()->scroll_speed = move_speed;
}

void FieldCamZoomSpeed(float move_speed)
{
    if (move_speed >= 0)
        FieldInputManager::Instance()->zoom_speed = move_speed;
}

void FieldCamMoveToTarget(Ref<Object> fieldObj, bool zoom, float dist)
{
    if (fieldObj)
        StartMove(fieldObj->worldPosition(), zoom, dist);
}

void FieldCamMoveToPosition(vec3 position, bool zoom, float dist)
{
    // Comes before StartMove, so that nothing it resets can undo the mode and target of the new
    // move.
    FieldInputManager::Instance()->CleanTouchState();
    StartMove(position, zoom, dist);
}

void FieldCamFarmMoveToPosition(vec3 position, bool zoom, float dist, float move_speed)
{
    // The speed is written as it is given, unlike in FieldCamScrollSpeed, and nothing here sets it
    // back after the move.
    FieldInputManager::Instance()->scroll_speed = move_speed;
    FieldCamMoveToPosition(position, zoom, dist);
}

void FieldCamMoveToUpgradeTarget(Ref<Object> fieldObj, FIELD_UNIT_TYPE type, bool zoom, float dist)
{
    const float ratio = ResolutionManager::Instance()->ScreenRatioPerLandscape2560();
    // The offset grows with the screen's ratio: at 1.5, the castle's 2.04 and 2.52 become 3.06 and
    // 3.78.
    if (fieldObj)
        FieldCamMoveToPosition(fieldObj->worldPosition() + ratio * BesideUpgraded(type), zoom, dist);
}

void FieldCamMoveToElephantShopTarget(Ref<Object> fieldObj, FIELD_UNIT_TYPE type, bool zoom, float dist)
{
    if (fieldObj)
        FieldCamMoveToElephantShopTargetPos(fieldObj->worldPosition(), type, zoom, dist);
}

void FieldCamMoveToElephantShopTargetPos(vec3 position, FIELD_UNIT_TYPE, bool zoom, float dist)
{
    // The offset is the same for each type: an object at (10, 0, -4) gives the target (9.5, 0,
    // -2.1).
    FieldCamMoveToPosition(position + besideElephantShop, zoom, dist);
}

void FieldCamMoveSpeedToElephantShopTargetPos(vec3 position, FIELD_UNIT_TYPE, float move_speed)
{
    FieldCamFarmMoveToPosition(position + besideElephantShop, false, 0, move_speed);
}

void FieldCamMoveToProductTarget(Ref<Object> fieldObj, bool zoom, float dist)
{
    if (fieldObj && zoom)
        FieldInputManager::Instance()->ZoomDistance(dist);
}

void FieldCamSetPosition(const Object& fieldObj)
{
    const auto town = FieldInputManager::Instance();
    town->target_pos = OnGround(fieldObj.worldPosition());
    // The looked-at object jumps to the very point that was just set as target, so no old target
    // is left to travel to.
    town->lookObject->setWorldPosition(town->target_pos);
}

void SetMainCameraActive(bool active)
{
    if (const auto camera = mainCamera())
        camera->setEnabled(active);
}

} // namespace quillhaven
