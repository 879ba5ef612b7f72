/*
 * Ties the columns of the night tables to the fields of their records and sets up the two tables,
 * one for the nights and one for their rewards. Plain cells go straight into a field; cells that
 * hold several values pass through a reader, either commaList or one of the two defined here. The
 * quoted names belong to the data, so renaming a field must leave them as they are.
 */
#include "adventures/night_action_tables.h"
#include "data/table_reading.h"

#include "engine/text.h"
#include "heroes/hero_tables.h"

namespace quillhaven
{

// These records are read as the entries of charactorData, through the column "Charactor" below.
// Their order counts: the kraken screens use entry 0, and the screen for trolls uses entry 0 for
// level 1, entry 1 for level 2 and so on.
void s_NightActionCharactorData::columns(Columns<s_NightActionCharactorData>& c)
{
    using R = s_NightActionCharactorData;
    c.field("regentime", &R::regentime);
    c.field("hp", &R::hp);
    c.field("img", &R::img);
    c.field("name", &R::name);
    c.field("model", &R::model);
    c.field("pop_text", &R::pop_text);
    c.field("position", &R::position);
}

namespace
{

// The first number is x and the second z: "12,7" gives x = 12 and z = 7.
void readTile(const Json& cell, s_FieldPosition& tile)
{
    const Json coordinates = splitCell(cell, ',');
    readCell(coordinates.at(0), tile.x);
    readCell(coordinates.at(1), tile.z);
}

void readPlaces(const Json& cell, std::vector<vec3>& places)
{
    // A list of lists: each place is itself a comma list. Its vec3 is appended first and then
    // filled where it lies, and whatever places held before is kept.
    for (const Json& place : listOf(cell))
        commaList(place, places.emplace_back());
}

} // namespace

void s_NightActionData::columns(Columns<s_NightActionData>& c)
{
    using R = s_NightActionData;
    c.needsNames();
    c.field("action_position", &R::action_start_position, readTile);
    // The length of this list matters as well as its values: the kraken screen compares endLevel
    // with it to know the last level.
    c.field("monster_defeat_value", &R::levelActionTimeList, commaList);
    c.field("rotate", &R::rotateList, commaList);
    c.field("get_key", &R::getKeyList, commaList);
    c.field("Charactor", &R::charactorData);
    c.field("event_world_location", &R::eventWorldLocation, readPlaces);
    c.mayEnd();
    c.field("night_action_index", &R::night_action_index);
    c.field("night_action_type", &R::night_action_type);
    c.field("night_action_level", &R::night_action_level);
    c.field("charPopCount", &R::charPopCount);
    c.field("event_cooldown_time", &R::event_cooldown_time);
    c.field("event_count", &R::event_count);
    c.field("event_character", &R::event_character).leadsTo(charAllDataTable, &R::event_character);
    c.field("event_location_type", &R::event_location_type);
    c.field("event_location_range", &R::event_location_range);
    c.field("event_reward", &R::event_reward);
    c.field("event_start_conv", &R::event_start_conv);
    c.field("event_start_character", &R::event_start_character).leadsTo(charAllDataTable, &R::event_start_character);
    c.field("event_character_emoticon", &R::event_character_emoticon);
    c.field("event_character_bubble", &R::event_character_bubble);
    c.field("event_time", &R::event_time);
    c.field("night_action_title", &R::night_action_title);
    c.field("night_action_icon", &R::night_action_icon);
    c.field("interact_string", &R::interact_string);
    c.field("night_action_subject", &R::night_action_subject);
    c.field("night_action_actiontext", &R::night_action_actiontext);
    c.field("hit_model_eff", &R::hit_model_eff);
    c.field("hit_model_last_eff", &R::hit_model_last_eff);
    c.field("hit_model_move_eff", &R::hit_model_move_eff);
    c.field("end_text1", &R::end_text1);
    c.field("end_text2", &R::end_text2);
    c.field("success_text1", &R::success_text1);
    c.field("success_text2", &R::success_text2);
    c.field("reward_fail_ment", &R::reward_fail_ment);
    c.field("step_end_eff", &R::step_end_eff);
    // The kraken screen takes an empty text or "0" as no throw at the end of a level.
    c.field("step_end_ani", &R::step_end_ani);
    c.field("event_character_animation", &R::event_character_animation);
    c.field("event_character_effect", &R::event_character_effect);
    c.field("dead_animation", &R::dead_animation);
    c.field("event_touch_ment", &R::event_touch_ment);
    c.field("range_over_location", &R::range_over_location);
    c.field("button_start_icon_img", &R::button_start_icon_img);
    c.field("button_end_icon_img", &R::button_end_icon_img);
    c.field("event_start_character_animation", &R::event_start_character_animation);
    c.field("event_start_character_location", &R::event_start_character_location);
    c.field("count_character_emoticon", &R::count_character_emoticon);
    c.field("touch_text", &R::touch_text);
}
Table<s_NightActionData> nightActionAllData({"NightActionData", &s_NightActionData::night_action_index});

void s_NightActionRewardData::columns(Columns<s_NightActionRewardData>& c)
{
    using R = s_NightActionRewardData;
    c.field("Reward_index", &R::Reward_index);
    c.field("level", &R::level);
    c.field("night_action_type", &R::night_action_type);
    // The columns count from 1 and the array from 0, so i = 0 ties "reward_gold1" to
    // reward_gold[0]. Each function holds its own copy of i, as the loop's variable is gone by the
    // time a row is read, and it returns a reference so that the value can be written into the
    // row.
    for (int i = 0; i < 3; ++i)
        c.field(
            "reward_gold" + toText(i + 1), [i](auto& reward) -> auto& { return reward.reward_gold[i]; });
    // The kraken end screen adds this once, on top of the gold for the touches, if they reach the
    // hp.
    c.field("reward_gold_bonus", &R::reward_gold_bonus);
}
Table<s_NightActionRewardData> nightActionRewardAllData({"NightActionReward", &s_NightActionRewardData::level});

} // namespace quillhaven
