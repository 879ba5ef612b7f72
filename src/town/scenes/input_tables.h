// The little scenes that are played in the town, and the small things that turn up there to be touched.
#pragma once

#include "data/reward_item.h"
#include "data/table.h"

namespace quillhaven
{

// A step of a scene: where the player looks, and what a character does there.
struct s_FieldAniData
{
    int fieldAniIndex = 0;
    float focusX = 0, focusY = 0; // the camera stays where one of them is 0
    float focusZoom = 0;          // 0: as it is
    int characterIndex = 0, actionRotation = 0;
    static constexpr int again = 5, once = 6;
    int actionIndex = 0; // 1 comes, 2 goes, or does something, again and again or once
    std::string actionValue1, actionValue2, actionValue3, actionValue4;
    std::string leftPrefab, rightPrefab, centerPrefab;

    static void columns(Columns<s_FieldAniData>&);
};
extern Table<s_FieldAniData> fieldAniAllData;

// A move of the camera: to this view, at these speeds.
struct s_FieldActionData
{
    int index = 0, camera_act = 0;
    float cameraview_x = 0, cameraview_y = 0, cameraview_z = 0;
    float camera_distance = 0, camera_height = 0;
    float camera_rotate = 0, camera_rotate_dir = 0;
    float camera_fan_LR = 0, camera_fan_UD = 0; // angles to the sides, up and down
    float cameramove_speed = 0, rotationLR_speed = 0, rotationUD_speed = 0, camera_HUD_speed = 0;
    int cameramove_speedup = 0, rotationLR_speedup = 0, rotationUD_speedup = 0;

    static void columns(Columns<s_FieldActionData>&);
};
extern Table<s_FieldActionData> fieldActionAllData;

struct s_TouchPlayItem
{
    int index = 0, position_type = 0;
    std::vector<vec3> position_value; // where it may turn up
    std::string model;
    s_RewardItemData reward_item;
    int sound = 0;

    static void columns(Columns<s_TouchPlayItem>&);
};
extern Table<s_TouchPlayItem> touchPlayTypeDB;

} // namespace quillhaven
