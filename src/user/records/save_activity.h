// What the player has gained in the town, as it is told to the server.
#pragma once

#include "data/reward_item.h"

namespace quillhaven
{

struct s_SaveActivity
{
    e_RewardType save_type = e_RewardType::None; // gold, experience or a material
    int save_count = 0;
    int save_mtrl_index = 0; // of the material

    void init() { *this = {}; }
};

// What the gain came from, or what materials are bought for.
enum class e_SaveActivityType
{
    NONE = 0,
    LANDSCAPE = 1,
    CARE = 2,
    CHAR = 3,
    LAB = 4,
    EVENTSTEP = 5,
    NIGHTACTION = 6,
    CONV = 7,
    TOUCHPLAY = 8,
    TUTORIALEXP = 9,

    BUYMTRL_FIELDUNIT = 1,
    BUYMTRL_EVENTUNIT = 2,
    BUYMTRL_FIELDCHAR = 3,
    BUYMTRL_FOG = 4,
};

} // namespace quillhaven
