/*
 * Fills the panel that floats over a visitor with their name, grade, progress and reward, and
 * passes a touch on to the callback, if one was set and people may be touched just then.
 */
#include "town/people/vip_info_prefab_script.h"

#include "core/game_res_manager.h"
#include "engine/text.h"
#include "production/storehouse/material_tables.h"
#include "town/people/citizen_manager.h"
#include "town/people/hv_citizen_speech_bubble_script.h"
#include "town/people/visitor_tables.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"

namespace quillhaven
{

const LayoutClasses vipInfoClass{classOf<VipInfoPrefabScript>};

void VipInfoPrefabScript::describe(Class<VipInfoPrefabScript> c)
{
    using T = VipInfoPrefabScript;
    c.fields<&T::vipName, &T::vipLevel, &T::vipNeedCount, &T::vipNeedTime, &T::vipMtrlNeedCount, &T::mtrlTexture,
             &T::vipSlider>();
}

void VipInfoPrefabScript::ShowVipInfo(const Ref<Object>& target, const s_VipData& vip, const s_VipInfoData& info)
{
    constexpr int hours = 1022;
    // Grades count from 1 and the array from 0, so grade 1 reads entry 0. A grade of 0 or above 4
    // makes at() throw.
    const s_VipGradeData& grade = info.grade_data.at(size_t(vip.vip_grade) - 1);
    const bool isLast = vip.vip_grade == s_VipInfoData::grades;
    const int count = std::min(vip.vip_get_count, grade.up_count);

    FloatOverHead(object(), target);
    vipName->text = info.name;
    vipLevel->text = toText(vip.vip_grade);
    vipNeedCount->text = isLast ? "MAX" : formatText("{0}/{1}", count, grade.up_count);
    // Equal counts give a full bar without dividing, which also covers an up_count of 0. Otherwise
    // 3 of 4 gives 0.75.
    vipSlider->setValue(isLast || count == grade.up_count ? 1 : float(count) / float(grade.up_count));
    // Whole hours, rounded down: 5400 seconds show as 1.
    vipNeedTime->text = Text(hours, grade.reward_time / 3600);
    vipMtrlNeedCount->text = CountText(grade.reward_amount);
    mtrlTexture->texture = GameResManager::Instance()->LoadTextureResAssetBundle(
        e_ResourceType::ICON_ITEM, materialAllData.find(grade.reward_value).icon);
}

void VipInfoPrefabScript::OnTouchClick()
{
    if (clicked && MayTouchPeople())
        clicked();
}

} // namespace quillhaven
