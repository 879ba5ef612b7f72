// Places in the town that have a story: the player touches them, brings what they ask for, step by step, and is
// rewarded.
#pragma once

#include "data/reward_item.h"
#include "data/table.h"
#include "events/season/season_events.h"

namespace quillhaven
{

struct s_EventObjData
{
    int event_index = 0;
    int event_type = 0, field_att_type = 0;
    std::string name, content, img, model_name, look;
    int build_size_x = 0, build_size_z = 0; // in cells
    int angle = 0;
    int markable = 0, ui_leftright = 0, bush_need = 0;

    // When it can be touched
    int user_level = 0;
    int active_conditon_type = 0;
    int pre_event_index = 0, pre_event_max = 0; // another object that must be done first; 0: none
    std::string pre_event_name, pre_event_text, pre_event_img;

    // What it takes
    int upgrade_max = 0; // steps
    int material = 0;
    int build_time = 0; // above 0: it is built for so long
    int conv = 0, sound = 0;
    std::string ani_timetasking;

    // What comes of it
    e_RewardType reward_kind = e_RewardType::None;
    int reward_value = 0, reward_amount = 0;
    int reward_index = 0;
    int make_unit_index = 0, make_unit_index_x = 0, make_unit_index_z = 0, make_unit_index_rotate = 0;
    int make_event_index = 0, make_event_index_x = 0, make_event_index_z = 0, make_event_index_rotate = 0;
    int eventUnit_change = 0, eventUnit_changeStep = 0; // an object that is put to this step
    std::string next_touch_icon;                        // icons, with "," between them; "0": none
    std::string comp;                                   // what is shown then; "0": nothing
    int comp_conv = 0;
    std::string end_comment;

    static void columns(Columns<s_EventObjData>&);
};
extern Table<s_EventObjData> eventObjAllData;

struct s_EventObjStepDataSub
{
    int material = 0, materialvalue = 0, gold = 0; // what it asks for
    e_RewardType reward_kind = e_RewardType::None;
    int reward_value = 0, reward_amount = 0;
    std::string back_spript_name, step_spript_name, balloon_spript_name, question_mark_name;
    std::string sub_title, content, rewardtext;
    int conv_start = 0, conv_ing = 0, conv_end = 0; // what is said
    std::vector<int> aniStartList, aniIngkList;

    static void columns(Columns<s_EventObjStepDataSub>&);
};

struct s_EventObjStepData
{
    int event_index = 0;
    int event_step_ui_index = 0;
    std::string event_name;
    std::string effect;
    float effect_x = 0, effect_y = 0, effect_z = 0;
    std::vector<s_EventObjStepDataSub> eventObjStepDataSub; // the first step is number 0
    std::vector<int> aniTimeTaskList;

    static void columns(Columns<s_EventObjStepData>&);
};
extern Table<s_EventObjStepData> eventObjStepData;

extern Table<s_EventStep_RewardData> EventStep_RewardData;

} // namespace quillhaven
