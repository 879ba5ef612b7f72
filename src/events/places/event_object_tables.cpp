#include "events/places/event_object_tables.h"
#include "data/table_reading.h"

#include "production/storehouse/material_tables.h"
#include "town/units/unit_tables.h"

namespace quillhaven
{

void s_EventObjData::columns(Columns<s_EventObjData>& c)
{
    using R = s_EventObjData;
    c.fields<&R::event_index, &R::field_att_type, &R::event_type, &R::name, &R::model_name, &R::look, &R::build_size_x,
             &R::build_size_z, &R::angle, &R::active_conditon_type, &R::upgrade_max>();
    c.keys<&R::material>(materialAllData);
    c.fields<&R::reward_kind, &R::reward_value, &R::reward_amount>();
    c.keys<&R::pre_event_index>(eventObjAllData);
    c.fields<&R::pre_event_max, &R::pre_event_text, &R::pre_event_name>();
    c.keys<&R::make_unit_index>(_fieldUnit_DB);
    c.fields<&R::make_unit_index_x, &R::make_unit_index_z, &R::make_unit_index_rotate>();
    c.keys<&R::make_event_index>(eventObjAllData);
    c.fields<&R::make_event_index_x, &R::make_event_index_z, &R::make_event_index_rotate, &R::next_touch_icon, &R::conv,
             &R::user_level, &R::img, &R::content, &R::build_time, &R::comp, &R::comp_conv, &R::ui_leftright,
             &R::ani_timetasking, &R::end_comment, &R::sound, &R::markable>();
    c.keys<&R::eventUnit_change>(eventObjAllData);
    c.fields<&R::eventUnit_changeStep, &R::reward_index, &R::pre_event_img, &R::bush_need>();
    c.pictures<&R::img, &R::pre_event_img>();
}
Table<s_EventObjData> eventObjAllData({"event_object", &s_EventObjData::event_index});

void s_EventObjStepDataSub::columns(Columns<s_EventObjStepDataSub>& c)
{
    using R = s_EventObjStepDataSub;
    c.keys<&R::material>(materialAllData);
    c.fields<&R::materialvalue, &R::gold, &R::reward_kind, &R::reward_value, &R::reward_amount, &R::back_spript_name,
             &R::step_spript_name, &R::balloon_spript_name, &R::question_mark_name, &R::sub_title, &R::content,
             &R::rewardtext, &R::conv_start, &R::conv_ing, &R::conv_end>();
    c.needsNames();
    c.field("anistart", &R::aniStartList, commaList);
    c.field("aniing", &R::aniIngkList, commaList);
}

namespace
{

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
    c.keys<&R::event_index>(eventObjAllData);
    c.fields<&R::event_step_ui_index, &R::effect>();
    c.row("effect_position", readEffectPosition);
    c.field<&R::event_name>();
    c.needsNames();
    c.field("event_data", &R::eventObjStepDataSub);
    c.field("aniTimeTask", &R::aniTimeTaskList, commaList);
}
Table<s_EventObjStepData> eventObjStepData({"event_step", &s_EventObjStepData::event_index});

void s_EventStep_RewardData::columns(Columns<s_EventStep_RewardData>& c)
{
    using R = s_EventStep_RewardData;
    c.fields<&R::index, &R::reward_type, &R::itemList, &R::text>();
}
Table<s_EventStep_RewardData> EventStep_RewardData({"event_step_reward", &s_EventStep_RewardData::index,
                                                    Repeated::LastWins});

} // namespace quillhaven
