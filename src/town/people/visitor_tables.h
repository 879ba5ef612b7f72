// Visitors who ask for goods and may stay: who they are, what they do, and what their profile tells.
#pragma once

#include <array>

#include "data/table.h"

namespace quillhaven
{

// What it takes to win a visitor's next grade, and what they bring in this one.
struct s_VipGradeData
{
    int up_count = 0, up_price = 0;
    int up_help_time = 0;
    int reward_value = 0, reward_amount = 0, reward_time = 0;
};

struct s_VipInfoData
{
    static constexpr int grades = 4;

    int index = 0, char_index = 0;
    std::string name, tooltipDesc;
    int move_type = 0, event_type = 0;
    std::string model_name, char_img;
    int castle_lv = 0, user_lv = 0; // from which they come
    int gold = 0, cash = 0, ui_ok = 0;
    std::array<s_VipGradeData, grades> grade_data;
    vec3 pos_1{0}, pos_2{0};

    // What they do, as rows of vipAniDataList, and say
    std::vector<int> ani_walk, ani_touch, ani_normal;
    std::vector<int> ani_spec_ing, ani_spec_end, ani_help_ing, ani_help_end;
    std::vector<std::string> ani_dial_touch, ani_dial_normal, ani_dial_spec, ani_dial_help;

    // In the screens
    std::string ani_ui_type, ani_ui_name;
    float profileCharScaleRate = 0;
    std::vector<int> profileAniIndexList;

    static void columns(Columns<s_VipInfoData>&);
};
extern Table<s_VipInfoData> vipInfoDataList;

struct SecondCharacterAni
{
    std::string sub_anitype, sub_aniname;

    static void columns(Columns<SecondCharacterAni>&);
};

struct s_VipAniData : SecondCharacterAni
{
    int index = 0;
    std::string content;
    std::string anitype, aniname;
    int loop_time = 0;
    vec3 pos{0};
    float rotate = 0, move_speed = 0;
    std::string effect;
    vec3 effect_pos{0};
    int effect_rotate = 0;
    int sub_char_index = 0; // who takes part; 0: nobody
    vec3 sub_char_pos{0};
    int sub_char_rotate = 0;
    int sound_index = 0;

    static void columns(Columns<s_VipAniData>&);
};
extern Table<s_VipAniData> vipAniDataList;

struct s_VipProfileData
{
    int index = 0;
    std::string name, thumb, age, job, career, personality, story, word;

    static void columns(Columns<s_VipProfileData>&);
};
extern Table<s_VipProfileData> vipProfileData;

} // namespace quillhaven
