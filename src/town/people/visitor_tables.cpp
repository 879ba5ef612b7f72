/*
 * Ties the columns of three tables to the records for visitors, their animations and their
 * profiles. Most cells go straight into a field, while helpers number the columns of the grades,
 * lay points on the ground and leave out a second character who isn't there. A visitor's animation
 * lists are keys into the animation table, so the two tables have to agree on their indices.
 */
#include "town/people/visitor_tables.h"
#include "data/table_reading.h"

#include "engine/text.h"

namespace quillhaven
{

namespace
{

// With "up_count" and a count of 3 this declares up_count1 to up_count3, which fill entries 0 to 2
// of grade_data. The count must not exceed the size of that array, as the access is unchecked.
void addGrades(Columns<s_VipInfoData>& c, const std::string& name, int s_VipGradeData::*member, int count)
{
    // The lambda copies i and member, so it doesn't depend on the loop once that has ended.
    for (int i = 0; i < count; ++i)
        c.field(
            name + toText(i + 1), [=](auto& vip) -> auto& { return vip.grade_data[i].*member; });
}

// [x, z]
void groundPoint(const Json& cell, vec3& point)
{
    // A cell of [3, 5] becomes the point (3, 0, 5): the second number is depth, and the height is
    // 0.
    vec2 place{0};
    readCell(cell, place);
    point = {place.x, 0, place.y};
}

void readSecondCharacter(const Json& row, s_VipAniData& ani)
{
    // Needs sub_char_index from the same row. Without a second character both strings stay empty.
    if (ani.sub_char_index > 0)
        readCell(row, static_cast<SecondCharacterAni&>(ani));
}

} // namespace

void s_VipInfoData::columns(Columns<s_VipInfoData>& c)
{
    using R = s_VipInfoData;
    using Grade = s_VipGradeData;
    c.fields<&R::index, &R::char_index, &R::name, &R::move_type, &R::model_name, &R::castle_lv, &R::char_img,
             &R::gold>();
    // The last grade has no next one to win, so its up_count and up_price keep their 0.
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
    c.fields<&R::pos_1, &R::pos_2>();
    c.keys<&R::ani_walk, &R::ani_touch, &R::ani_normal, &R::ani_spec_ing, &R::ani_spec_end, &R::ani_help_ing,
           &R::ani_help_end>(vipAniDataList);
    c.field<&R::ui_ok>();
    // The ani_ui cell is read twice, once for each side of its underscore.
    c.field("ani_ui", &R::ani_ui_type, UnderscorePart{0});
    c.at(40).field("ani_ui", &R::ani_ui_name, UnderscorePart{1});
    c.fields<&R::event_type, &R::cash>();
    c.mayEnd();
    c.fields<&R::ani_dial_touch, &R::ani_dial_normal, &R::ani_dial_spec, &R::ani_dial_help, &R::user_lv,
             &R::profileCharScaleRate>();
    c.keys<&R::profileAniIndexList>(vipAniDataList);
    c.field<&R::tooltipDesc>();
    c.pictures<&R::char_img>();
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
    c.fields<&R::index, &R::content>();
    c.field("ani", &R::anitype, UnderscorePart{0});
    c.at(2).field("ani", &R::aniname, UnderscorePart{1});
    c.field<&R::loop_time>();
    c.field<&R::pos>(groundPoint);
    c.fields<&R::rotate, &R::effect>();
    c.field<&R::effect_pos>(groundPoint);
    c.fields<&R::effect_rotate, &R::sub_char_index>();
    // Has to stay behind sub_char_index, which the helper looks at to decide whether to read the
    // cell.
    c.row("sub_ani", readSecondCharacter);
    c.at(11).field<&R::sub_char_pos>(groundPoint);
    c.fields<&R::sub_char_rotate, &R::sound_index, &R::move_speed>();
}
Table<s_VipAniData> vipAniDataList({"FieldCharacterAni", &s_VipAniData::index});

void s_VipProfileData::columns(Columns<s_VipProfileData>& c)
{
    using R = s_VipProfileData;
    c.fields<&R::index, &R::name, &R::thumb, &R::age, &R::job, &R::career, &R::personality, &R::story, &R::word>();
    c.pictures<&R::thumb>();
}
Table<s_VipProfileData> vipProfileData({"FieldCharacterProfile", &s_VipProfileData::index, Repeated::LastWins});

} // namespace quillhaven
