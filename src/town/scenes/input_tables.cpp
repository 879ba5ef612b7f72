/*
 * Defines the three tables of this folder and tells which fields of a row are read from them. Each
 * table is built from its name and the index field of its row type, and each columns function must
 * list a new field before it can be filled.
 */
#include "town/scenes/input_tables.h"
#include "data/table_reading.h"

namespace quillhaven
{

void s_FieldAniData::columns(Columns<s_FieldAniData>& c)
{
    using R = s_FieldAniData;
    c.fields<&R::fieldAniIndex, &R::focusX, &R::focusY, &R::focusZoom, &R::characterIndex, &R::actionRotation,
             &R::actionIndex, &R::actionValue1, &R::actionValue2, &R::actionValue3, &R::actionValue4, &R::leftPrefab,
             &R::rightPrefab, &R::centerPrefab>();
}
Table<s_FieldAniData> fieldAniAllData({"FieldAni", &s_FieldAniData::fieldAniIndex});

void s_FieldActionData::columns(Columns<s_FieldActionData>& c)
{
    using R = s_FieldActionData;
    c.fields<&R::index, &R::camera_act, &R::cameraview_x, &R::cameraview_y, &R::cameraview_z, &R::camera_distance,
             &R::camera_height, &R::camera_rotate, &R::camera_rotate_dir, &R::camera_fan_LR, &R::camera_fan_UD,
             &R::cameramove_speed, &R::cameramove_speedup, &R::rotationLR_speed, &R::rotationLR_speedup,
             &R::rotationUD_speed, &R::rotationUD_speedup, &R::camera_HUD_speed>();
}
Table<s_FieldActionData> fieldActionAllData({"FieldActionData", &s_FieldActionData::index});

void s_TouchPlayItem::columns(Columns<s_TouchPlayItem>& c)
{
    using R = s_TouchPlayItem;
    c.fields<&R::index, &R::position_type, &R::position_value, &R::model>();
    // The reward is a struct inside the row, out of reach for a plain member pointer of the row,
    // so its three columns are named by hand. The lambdas must return references: with a copy, the
    // value read would never arrive in reward_item.
    c.field(
        "reward_kind", [](auto& item) -> auto& { return item.reward_item.reward_kind; });
    c.field(
        "reward_value", [](auto& item) -> auto& { return item.reward_item.reward_value; });
    c.field(
        "reward_amount", [](auto& item) -> auto& { return item.reward_item.reward_amount; });
    c.field<&R::sound>();
}
Table<s_TouchPlayItem> touchPlayTypeDB({"touch_object", &s_TouchPlayItem::index});

} // namespace quillhaven
