// How far a construction or an upgrade has come, shown over its building. Its timer is still to come.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "town/map/field_unit.h"

namespace quillhaven
{

class UnitGauge : public Component
{
public:
    void UpdateBuildingGauge(const FieldUnitPtr& unit) { unit->pro_state = BUILDING_STATE_START; }
};

} // namespace quillhaven
