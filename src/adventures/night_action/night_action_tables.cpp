#include "adventures/night_action/night_action_tables.h"
#include "data/table_reading.h"

#include "engine/text.h"
#include "heroes/hero_tables.h"

namespace quillhaven
{

namespace
{

void readTile(const Json& cell, s_FieldPosition& tile)
{
    const Json coordinates = splitCell(cell, ',');
    readCell(coordinates.at(0), tile.x);
    readCell(coordinates.at(1), tile.z);
}

// Not every play needs a place.
constexpr auto ifAny = [](auto read) {
    return [read](const Json& cell, auto& place) {
        if (splitCell(cell, ',').size() > 1)
            read(cell, place);
    };
};

void readPlaces(const Json& cell, std::vector<vec3>& places)
{
    for (const Json& place : listOf(cell))
        commaList(place, places.emplace_back());
}

} // namespace

void s_NightActionCharactorData::columns(Columns<s_NightActionCharactorData>& c)
{
    using R = s_NightActionCharactorData;
    c.fields<&R::regentime, &R::hp, &R::img, &R::name, &R::model, &R::pop_text>();
    c.field<&R::position>(ifAny(readTile));
}

void s_NightActionData::columns(Columns<s_NightActionData>& c)
{
    using R = s_NightActionData;
    c.needsNames();
    c.field("action_position", &R::action_start_position, readTile);
    c.field("monster_defeat_value", &R::levelActionTimeList, commaList);
    c.field("rotate", &R::rotateList, commaList);
    c.field("get_key", &R::getKeyList, commaList);
    c.field("Charactor", &R::charactorData);
    c.field("event_world_location", &R::eventWorldLocation, readPlaces);
    c.mayEnd();
    c.field<&R::range_over_location>(ifAny(readTile));
    c.field<&R::event_start_character_location>(ifAny(commaList));
    c.fields<&R::night_action_index, &R::night_action_type, &R::night_action_level, &R::charPopCount,
             &R::event_cooldown_time, &R::event_count>();
    c.keys<&R::event_character>(charAllDataTable);
    c.fields<&R::event_location_type, &R::event_location_range, &R::event_reward, &R::event_start_conv>();
    c.keys<&R::event_start_character>(charAllDataTable);
    c.fields<&R::event_character_emoticon, &R::event_character_bubble, &R::event_time, &R::night_action_title,
             &R::night_action_icon, &R::interact_string, &R::night_action_subject>();
    c.field<&R::night_action_actiontext>().mayLack();
    c.fields<&R::hit_model_eff, &R::hit_model_last_eff, &R::hit_model_move_eff, &R::end_text1, &R::end_text2,
             &R::success_text1, &R::success_text2, &R::reward_fail_ment, &R::step_end_eff, &R::step_end_ani,
             &R::event_character_animation, &R::event_character_effect, &R::dead_animation, &R::event_touch_ment,
             &R::button_start_icon_img, &R::button_end_icon_img, &R::event_start_character_animation,
             &R::count_character_emoticon, &R::touch_text>();
    c.pictures<&R::night_action_icon, &R::button_end_icon_img>();
}
Table<s_NightActionData> nightActionAllData({"NightActionData", &s_NightActionData::night_action_index});

void s_NightActionRewardData::columns(Columns<s_NightActionRewardData>& c)
{
    using R = s_NightActionRewardData;
    c.fields<&R::Reward_index, &R::level, &R::night_action_type>();
    for (int i = 0; i < 3; ++i)
        c.field(
            "reward_gold" + toText(i + 1), [i](auto& reward) -> auto& { return reward.reward_gold[i]; });
    c.field<&R::reward_gold_bonus>();
}
Table<s_NightActionRewardData> nightActionRewardAllData({"NightActionReward", &s_NightActionRewardData::level});

} // namespace quillhaven
