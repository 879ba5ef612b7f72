// How far a construction, an upgrade or a change of clothes has come, shown over its building. The gauge goes once that
// is done. Its timers are still to come.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "town/map/field_unit.h"

namespace quillhaven
{

class UnitGauge : public Component
{
public:
    void StartBuildingGauge(const FieldUnitPtr& unit) { unit->pro_state = BUILDING_STATE_START; }
    void UpdateBuildingGauge(const FieldUnitPtr& unit) { unit->pro_state = BUILDING_STATE_START; } // goes on
    void StartUpgradeGauge(const FieldUnitPtr&) {}
    void StartSkinGauge(const FieldUnitPtr&) {}           // of the castle,
    void StartAdditionalSkinGauge(const FieldUnitPtr&) {} // and of what changes with it
    void StartTownSkinGauge(const FieldUnitPtr&) {}
};

Ref<UnitGauge> GaugeOver(const FieldUnitPtr&); // a new one; null when it has no layout

} // namespace quillhaven
