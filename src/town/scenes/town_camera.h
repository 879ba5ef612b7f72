// Leads the player's eye through the town. While the camera is under way, the town takes no touches.
#pragma once

#include "core/game.h"
#include "data/field_unit_type.h"
#include "engine/ref.h"
#include "engine/vectors.h"

namespace engine
{
class Object;
}

namespace quillhaven
{

// For the next move; a speed below 0 changes nothing.
void FieldCamScrollSpeed(float move_speed);
void FieldCamZoomSpeed(float move_speed);

// With `zoom`, the camera also goes to this distance. Nothing happens without an object.
void FieldCamMoveToTarget(Ref<Object> fieldObj, bool zoom = false, float dist = 0);
void FieldCamMoveToPosition(vec3 position, bool zoom = false, float dist = 0);
void FieldCamFarmMoveToPosition(vec3 position, bool zoom, float dist, float move_speed);

// Beside the object, which leaves room for its window.
void FieldCamMoveToUpgradeTarget(Ref<Object> fieldObj, FIELD_UNIT_TYPE, bool zoom, float dist);
void FieldCamMoveToElephantShopTarget(Ref<Object> fieldObj, FIELD_UNIT_TYPE, bool zoom, float dist);
void FieldCamMoveToElephantShopTargetPos(vec3 position, FIELD_UNIT_TYPE, bool zoom, float dist);
void FieldCamMoveSpeedToElephantShopTargetPos(vec3 position, FIELD_UNIT_TYPE, float move_speed);

void FieldCamMoveToProductTarget(Ref<Object> fieldObj, bool zoom, float dist); // only zooms
void FieldCamSetPosition(const Object& fieldObj);                              // at once

void SetMainCameraActive(bool active);

} // namespace quillhaven
