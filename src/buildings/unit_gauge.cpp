#include "buildings/unit_gauge.h"

#include "core/state_manager.h"
#include "data/resource_paths.h"
#include "engine/ui/follow_target.h"
#include "engine/ui/panel.h"
#include "ui/field_hud.h"

namespace quillhaven
{

Ref<UnitGauge> GaugeOver(const FieldUnitPtr& unit)
{
    const auto gauge = AddFieldHud(e_FieldBalloonGroup::ItemDropHUD, ResourcePaths::fieldObjectPrefabUrl + "UnitGauge");
    if (!gauge)
        return nullptr;
    unit->UnitGauge_Prefab = gauge;
    gauge->get<Panel>()->alpha = IsOwnTown();
    gauge->get<UIFollowTargetGapPosition>()->target = unit->cur_Prefab;
    gauge->add<UnitGauge>();
    return gauge->get<UnitGauge>();
}

} // namespace quillhaven
