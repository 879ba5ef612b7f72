/*
 * Describes how the tables of event objects, of their steps and of the step rewards are read from
 * named columns into records. Each columns() function ties a column name to a field, and leadsTo()
 * marks a field that refers to a row of another table. Steps refer to their object by event_index,
 * and objects refer to one another, to materials and to field units. The sub-steps have no table
 * of their own and come in with the step that holds them.
 */
#include "events/event_object_tables.h"
#include "data/table_reading.h"

#include "production/storehouse/material_tables.h"
#include "town/units/unit_tables.h"

namespace quillhaven
{

// The texts are the column names as the data spells them, "active_conditon_type" included. A field
// can be renamed freely, but a changed text no longer matches its column.
void s_EventObjData::columns(Columns<s_EventObjData>& c)
{
    using R = s_EventObjData;
    c.field("event_index", &R::event_index);
    c.field("field_att_type", &R::field_att_type);
    c.field("event_type", &R::event_type);
    c.field("name", &R::name);
    c.field("model_name", &R::model_name);
    c.field("look", &R::look);
    c.field("build_size_x", &R::build_size_x);
    c.field("build_size_z", &R::build_size_z);
    c.field("angle", &R::angle);
    c.field("active_conditon_type", &R::active_conditon_type);
    c.field("upgrade_max", &R::upgrade_max);
    // The member is named twice: first as the place where the value goes, then as the reference to
    // follow into the other table.
    c.field("material", &R::material).leadsTo(materialAllData, &R::material);
    c.field("reward_kind", &R::reward_kind);
    c.field("reward_value", &R::reward_value);
    c.field("reward_amount", &R::reward_amount);
    // Leads back into the table being read, as make_event_index and eventUnit_change do. A row may
    // thus name one that stands further down, so references can't be followed before all the rows
    // are in.
    c.field("pre_event_index", &R::pre_event_index).leadsTo(eventObjAllData, &R::pre_event_index);
    c.field("pre_event_max", &R::pre_event_max);
    c.field("pre_event_text", &R::pre_event_text);
    c.field("pre_event_name", &R::pre_event_name);
    // Refers to a field unit, whereas make_event_index below refers to another event object. Each
    // has its own x, z and rotate columns, so the two groups are easily mixed up.
    c.field("make_unit_index", &R::make_unit_index).leadsTo(_fieldUnit_DB, &R::make_unit_index);
    c.field("make_unit_index_x", &R::make_unit_index_x);
    c.field("make_unit_index_z", &R::make_unit_index_z);
    c.field("make_unit_index_rotate", &R::make_unit_index_rotate);
    c.field("make_event_index", &R::make_event_index).leadsTo(eventObjAllData, &R::make_event_index);
    c.field("make_event_index_x", &R::make_event_index_x);
    c.field("make_event_index_z", &R::make_event_index_z);
    c.field("make_event_index_rotate", &R::make_event_index_rotate);
    c.field("next_touch_icon", &R::next_touch_icon);
    c.field("conv", &R::conv);
    c.field("user_level", &R::user_level);
    c.field("img", &R::img);
    c.field("content", &R::content);
    c.field("build_time", &R::build_time);
    c.field("comp", &R::comp);
    c.field("comp_conv", &R::comp_conv);
    c.field("ui_leftright", &R::ui_leftright);
    c.field("ani_timetasking", &R::ani_timetasking);
    c.field("end_comment", &R::end_comment);
    c.field("sound", &R::sound);
    c.field("markable", &R::markable);
    c.field("eventUnit_change", &R::eventUnit_change).leadsTo(eventObjAllData, &R::eventUnit_change);
    c.field("eventUnit_changeStep", &R::eventUnit_changeStep);
    c.field("reward_index", &R::reward_index);
    c.field("pre_event_img", &R::pre_event_img);
    c.field("bush_need", &R::bush_need);
}
// Keyed by event_index, which is what the references above and those of the steps look for.
Table<s_EventObjData> eventObjAllData({"event_object", &s_EventObjData::event_index});

// Carries the same three reward columns as the event object itself, so a sub-step can have a
// reward of its own.
void s_EventObjStepDataSub::columns(Columns<s_EventObjStepDataSub>& c)
{
    using R = s_EventObjStepDataSub;
    c.field("material", &R::material).leadsTo(materialAllData, &R::material);
    c.field("materialvalue", &R::materialvalue);
    c.field("gold", &R::gold);
    c.field("reward_kind", &R::reward_kind);
    c.field("reward_value", &R::reward_value);
    c.field("reward_amount", &R::reward_amount);
    c.field("back_spript_name", &R::back_spript_name);
    c.field("step_spript_name", &R::step_spript_name);
    c.field("balloon_spript_name", &R::balloon_spript_name);
    c.field("question_mark_name", &R::question_mark_name);
    c.field("sub_title", &R::sub_title);
    c.field("content", &R::content);
    c.field("rewardtext", &R::rewardtext);
    c.field("conv_start", &R::conv_start);
    c.field("conv_ing", &R::conv_ing);
    c.field("conv_end", &R::conv_end);
    c.needsNames();
    // Here the column and the field differ in name: "anistart" fills aniStartList, and "aniing"
    // fills aniIngkList. Both go through commaList, which takes one text apart at its commas.
    c.field("anistart", &R::aniStartList, commaList);
    c.field("aniing", &R::aniIngkList, commaList);
}

namespace
{

// Splits one column over three fields: "1,2,3" gives effect_x 1, effect_y 2 and effect_z 3. The
// vector serves just as a place in between and starts at zero.
void readEffectPosition(const Json& row, s_EventObjStepData& steps)
{
    vec3 position{0};
    commaList(row.at("effect_position"), position);
    steps.effect_x = position.x;
    steps.effect_y = position.y;
    steps.effect_z = position.z;
}

} // namespace

void s_EventObjStepData::columns(Columns<s_EventObjStepData>& c)
{
    using R = s_EventObjStepData;
    c.field("event_index", &R::event_index).leadsTo(eventObjAllData, &R::event_index);
    c.field("event_step_ui_index", &R::event_step_ui_index);
    c.field("effect", &R::effect);
    // Takes the whole row rather than a field, since a single member can't receive the three
    // numbers.
    c.row("effect_position", readEffectPosition);
    c.field("event_name", &R::event_name);
    c.needsNames();
    // Holds the sub-steps, whose own columns are described by s_EventObjStepDataSub above.
    c.field("event_data", &R::eventObjStepDataSub);
    c.field("aniTimeTask", &R::aniTimeTaskList, commaList);
}
// Keyed by the index of the event object, the same number as in eventObjAllData, so an object's
// steps are found by its own index.
Table<s_EventObjStepData> eventObjStepData({"event_step", &s_EventObjStepData::event_index});

void s_EventStep_RewardData::columns(Columns<s_EventStep_RewardData>& c)
{
    using R = s_EventStep_RewardData;
    c.field("index", &R::index);
    c.field("reward_type", &R::reward_type);
    c.field("itemList", &R::itemList);
    c.field("text", &R::text);
}
// A later row replaces an earlier one with the same index. The two tables above name no such rule
// and are left to the default of Table.
Table<s_EventStep_RewardData> EventStep_RewardData({"event_step_reward", &s_EventStep_RewardData::index,
                                                    Repeated::LastWins});

} // namespace quillhaven
