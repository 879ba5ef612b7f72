#include "social/friends/care_gauge.h"

#include "data/resource_paths.h"
#include "engine/ui/follow_target.h"
#include "engine/world.h"
#include "ui/field_hud.h"

namespace quillhaven
{

const LayoutClasses careGaugeClass{classOf<CareGauge>};

void CareGauge::describe(Class<CareGauge> c)
{
    c.fields<&CareGauge::mGaugeBarLabel, &CareGauge::gaugeSlider>();
}

void ShowCareGauge(const Ref<Object>& target, const std::string& text)
{
    if (const auto gauge =
            AddFieldHud(e_FieldBalloonGroup::ItemDropHUD, ResourcePaths::fieldObjectPrefabUrl + "CareGauge"))
        gauge->get<CareGauge>()->StartFriendCareGauge(target, text);
}

void CareGauge::StartFriendCareGauge(const Ref<Object>& target, const std::string& text)
{
    object().get<UIFollowTargetGapPosition>()->target = target;
    mGaugeBarLabel->text = text;
    began = Time::game;
}

void CareGauge::on_update()
{
    const double share = (Time::game - began) / length;
    gaugeSlider->setValue(float(std::min(share, 1.)));
    if (share >= 1)
        object().destroy();
}

} // namespace quillhaven
