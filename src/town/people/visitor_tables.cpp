#include "town/people/visitor_tables.h"
#include "data/table_reading.h"

#include "engine/text.h"

namespace quillhaven
{

namespace
{

void addGrades(Columns<s_VipInfoData>& c, const std::string& name, int s_VipGradeData::*member, int count)
{
    for (int i = 0; i < count; ++i)
        c.field(
            name + toText(i + 1), [=](auto& vip) -> auto& { return vip.grade_data[i].*member; });
}

// [x, z]
void groundPoint(const Json& cell, vec3& point)
{
    vec2 place{0};
    readCell(cell, place);
    point = {place.x, 0, place.y};
}

void readSecondCharacter(const Json& row, s_VipAniData& ani)
{
    if (ani.sub_char_index > 0)
        readCell(row, static_cast<SecondCharacterAni&>(ani));
}

} // namespace

void s_VipInfoData::columns(Columns<s_VipInfoData>& c)
{
    using R = s_VipInfoData;
    using Grade = s_VipGradeData;
    c.field("index", &R::index);
    c.field("char_index", &R::char_index);
    c.field("name", &R::name);
    c.field("move_type", &R::move_type);
    c.field("model_name", &R::model_name);
    c.field("castle_lv", &R::castle_lv);
    c.field("char_img", &R::char_img);
    c.field("gold", &R::gold);
    addGrades(c, "up_count", &Grade::up_count, 3);
    addGrades(c, "up_price", &Grade::up_price, 3);
    addGrades(c, "up_help_time", &Grade::up_help_time, grades);
    for (int i = 0; i < grades; ++i)
    {
        const std::string number = toText(i + 1);
        c.field(
            "reward_value" + number, [i](auto& vip) -> auto& { return vip.grade_data[i].reward_value; });
        c.field(
            "reward_amount" + number, [i](auto& vip) -> auto& { return vip.grade_data[i].reward_amount; });
        c.field(
            "reward_time" + number, [i](auto& vip) -> auto& { return vip.grade_data[i].reward_time; });
    }
    c.field("pos_1", &R::pos_1);
    c.field("pos_2", &R::pos_2);
    c.field("ani_walk", &R::ani_walk).leadsTo(vipAniDataList, &R::ani_walk);
    c.field("ani_touch", &R::ani_touch).leadsTo(vipAniDataList, &R::ani_touch);
    c.field("ani_normal", &R::ani_normal).leadsTo(vipAniDataList, &R::ani_normal);
    c.field("ani_spec_ing", &R::ani_spec_ing).leadsTo(vipAniDataList, &R::ani_spec_ing);
    c.field("ani_spec_end", &R::ani_spec_end).leadsTo(vipAniDataList, &R::ani_spec_end);
    c.field("ani_help_ing", &R::ani_help_ing).leadsTo(vipAniDataList, &R::ani_help_ing);
    c.field("ani_help_end", &R::ani_help_end).leadsTo(vipAniDataList, &R::ani_help_end);
    c.field("ui_ok", &R::ui_ok);
    c.field("ani_ui", &R::ani_ui_type, UnderscorePart{0});
    c.at(40).field("ani_ui", &R::ani_ui_name, UnderscorePart{1});
    c.field("event_type", &R::event_type);
    c.field("cash", &R::cash);
    c.mayEnd();
    c.field("ani_dial_touch", &R::ani_dial_touch);
    c.field("ani_dial_normal", &R::ani_dial_normal);
    c.field("ani_dial_spec", &R::ani_dial_spec);
    c.field("ani_dial_help", &R::ani_dial_help);
    c.field("user_lv", &R::user_lv);
    c.field("profileCharScaleRate", &R::profileCharScaleRate);
    c.field("profileAniIndexList", &R::profileAniIndexList).leadsTo(vipAniDataList, &R::profileAniIndexList);
    c.field("tooltipDesc", &R::tooltipDesc);
}
Table<s_VipInfoData> vipInfoDataList({"FieldCharacter", &s_VipInfoData::index});

void SecondCharacterAni::columns(Columns<SecondCharacterAni>& c)
{
    c.at(10).field("sub_ani", &SecondCharacterAni::sub_anitype, UnderscorePart{0});
    c.at(10).field("sub_ani", &SecondCharacterAni::sub_aniname, UnderscorePart{1});
}

void s_VipAniData::columns(Columns<s_VipAniData>& c)
{
    using R = s_VipAniData;
    c.field("index", &R::index);
    c.field("content", &R::content);
    c.field("ani", &R::anitype, UnderscorePart{0});
    c.at(2).field("ani", &R::aniname, UnderscorePart{1});
    c.field("loop_time", &R::loop_time);
    c.field("pos", &R::pos, groundPoint);
    c.field("rotate", &R::rotate);
    c.field("effect", &R::effect);
    c.field("effect_pos", &R::effect_pos, groundPoint);
    c.field("effect_rotate", &R::effect_rotate);
    c.field("sub_char_index", &R::sub_char_index);
    c.row("sub_ani", readSecondCharacter);
    c.at(11).field("sub_char_pos", &R::sub_char_pos, groundPoint);
    c.field("sub_char_rotate", &R::sub_char_rotate);
    c.field("sound_index", &R::sound_index);
    c.field("move_speed", &R::move_speed);
}
Table<s_VipAniData> vipAniDataList({"FieldCharacterAni", &s_VipAniData::index});

void s_VipProfileData::columns(Columns<s_VipProfileData>& c)
{
    using R = s_VipProfileData;
    c.field("index", &R::index);
    c.field("name", &R::name);
    c.field("thumb", &R::thumb);
    c.field("age", &R::age);
    c.field("job", &R::job);
    c.field("career", &R::career);
    c.field("personality", &R::personality);
    c.field("story", &R::story);
    c.field("word", &R::word);
}
Table<s_VipProfileData> vipProfileData({"FieldCharacterProfile", &s_VipProfileData::index, Repeated::LastWins});

} // namespace quillhaven
