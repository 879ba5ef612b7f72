// What can happen at night in a friend's town: monsters come, and who drives them off may play for gold.
#pragma once

#include <array>

#include "data/table.h"
#include "user/records/town_places.h"

namespace quillhaven
{

struct s_NightActionCharactorData
{
    int regentime = 0; // seconds until it comes again
    int hp = 0;
    std::string img, name, model, pop_text;
    s_FieldPosition position; // where the kraken is then

    static void columns(Columns<s_NightActionCharactorData>&);
};

struct s_NightActionRewardData
{
    int Reward_index = 0;
    int level = 0; // the player's
    int night_action_type = 0;
    std::array<int, 3> reward_gold{};
    int reward_gold_bonus = 0;

    static void columns(Columns<s_NightActionRewardData>&);
};
extern Table<s_NightActionRewardData> nightActionRewardAllData;

struct s_NightActionData
{
    int night_action_index = 0;
    int night_action_type = 0;  // 1 trolls, 2 a kraken, 3 a thief
    int night_action_level = 0; // the player needs at least this one
    std::string night_action_title, night_action_icon, night_action_subject, night_action_actiontext;
    s_FieldPosition action_start_position;

    // First, monsters come to the town one by one.
    int event_character = 0, event_start_character = 0; // the monster, and who tells of it
    int event_count = 0;                                // so many have to be driven off
    int event_cooldown_time = 0;                        // seconds until the next one
    std::vector<vec3> eventWorldLocation;
    int event_location_type = 0;         // 1: it comes to any of these places; else near the first
    int event_location_range = 0;        // cells around that
    s_FieldPosition range_over_location; // when none of these is free
    int event_time = 0, event_reward = 0;
    std::string event_character_animation, event_character_effect, dead_animation, event_touch_ment, touch_text;
    std::string count_character_emoticon, button_start_icon_img, button_end_icon_img;

    // Then somebody waits to begin the play.
    int event_start_conv = 0, event_character_emoticon = 0, event_character_bubble = 0;
    std::string event_start_character_animation;
    vec2 event_start_character_location{0}; // x and z in the world

    // The play, level by level
    std::vector<s_NightActionCharactorData> charactorData;
    std::vector<int> levelActionTimeList; // seconds
    std::vector<int> rotateList, getKeyList;
    int charPopCount = 0; // monsters that come at a time
    std::string interact_string, hit_model_eff, hit_model_last_eff, hit_model_move_eff, step_end_eff, step_end_ani;
    std::string end_text1, end_text2, success_text1, success_text2, reward_fail_ment;
    s_NightActionRewardData nightActionRewardData; // for the player's level, see NightActionManager

    static void columns(Columns<s_NightActionData>&);
};
extern Table<s_NightActionData> nightActionAllData;

} // namespace quillhaven
