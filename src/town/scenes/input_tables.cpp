#include "town/scenes/input_tables.h"
#include "data/table_reading.h"

namespace quillhaven
{

void s_FieldAniData::columns(Columns<s_FieldAniData>& c)
{
    using R = s_FieldAniData;
    c.field("fieldAniIndex", &R::fieldAniIndex);
    c.field("focusX", &R::focusX);
    c.field("focusY", &R::focusY);
    c.field("focusZoom", &R::focusZoom);
    c.field("characterIndex", &R::characterIndex);
    c.field("actionRotation", &R::actionRotation);
    c.field("actionIndex", &R::actionIndex);
    c.field("actionValue1", &R::actionValue1);
    c.field("actionValue2", &R::actionValue2);
    c.field("actionValue3", &R::actionValue3);
    c.field("actionValue4", &R::actionValue4);
    c.field("leftPrefab", &R::leftPrefab);
    c.field("rightPrefab", &R::rightPrefab);
    c.field("centerPrefab", &R::centerPrefab);
}
Table<s_FieldAniData> fieldAniAllData({"FieldAni", &s_FieldAniData::fieldAniIndex});

void s_FieldActionData::columns(Columns<s_FieldActionData>& c)
{
    using R = s_FieldActionData;
    c.field("index", &R::index);
    c.field("camera_act", &R::camera_act);
    c.field("cameraview_x", &R::cameraview_x);
    c.field("cameraview_y", &R::cameraview_y);
    c.field("cameraview_z", &R::cameraview_z);
    c.field("camera_distance", &R::camera_distance);
    c.field("camera_height", &R::camera_height);
    c.field("camera_rotate", &R::camera_rotate);
    c.field("camera_rotate_dir", &R::camera_rotate_dir);
    c.field("camera_fan_LR", &R::camera_fan_LR);
    c.field("camera_fan_UD", &R::camera_fan_UD);
    c.field("cameramove_speed", &R::cameramove_speed);
    c.field("cameramove_speedup", &R::cameramove_speedup);
    c.field("rotationLR_speed", &R::rotationLR_speed);
    c.field("rotationLR_speedup", &R::rotationLR_speedup);
    c.field("rotationUD_speed", &R::rotationUD_speed);
    c.field("rotationUD_speedup", &R::rotationUD_speedup);
    c.field("camera_HUD_speed", &R::camera_HUD_speed);
}
Table<s_FieldActionData> fieldActionAllData({"FieldActionData", &s_FieldActionData::index});

void s_TouchPlayItem::columns(Columns<s_TouchPlayItem>& c)
{
    using R = s_TouchPlayItem;
    c.field("index", &R::index);
    c.field("position_type", &R::position_type);
    c.field("position_value", &R::position_value);
    c.field("model", &R::model);
    c.field(
        "reward_kind", [](auto& item) -> auto& { return item.reward_item.reward_kind; });
    c.field(
        "reward_value", [](auto& item) -> auto& { return item.reward_item.reward_value; });
    c.field(
        "reward_amount", [](auto& item) -> auto& { return item.reward_item.reward_amount; });
    c.field("sound", &R::sound);
}
Table<s_TouchPlayItem> touchPlayTypeDB({"touch_object", &s_TouchPlayItem::index});

} // namespace quillhaven
