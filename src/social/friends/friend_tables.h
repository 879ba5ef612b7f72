// How friends can look after one another's towns, and the icons by which players show themselves.
#pragma once

#include "data/reward_item.h"
#include "data/table.h"

namespace quillhaven
{

struct s_FriendCareTypeData
{
    int care_num = 0, care_type = 0, care_level = 0;
    std::string care_icon, care_effect, care_text, care_request_text;
    int care_count = 0;
    int care_start_conv = 0, care_end_conv = 0; // what is said
    std::string care_hit_ani, care_end_effect;
    e_RewardType care_reward_kind = e_RewardType::None;
    int care_reward_value = 0, care_reward_amount = 0;
    int care_step_gold = 0, care_step_social_point = 0;

    static void columns(Columns<s_FriendCareTypeData>&);
};
extern Table<s_FriendCareTypeData> friendCareTypeDataDB;

struct s_ProfileIcon
{
    int index = 0;
    int level = 0; // from which the player can choose it; 0: it is somebody's own
    std::string icon_name, desc;
    bool newMark = false;

    static void columns(Columns<s_ProfileIcon>&);
};
extern Table<s_ProfileIcon> profileIconData;

} // namespace quillhaven
