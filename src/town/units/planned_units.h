// What the town puts up by itself, without the server: see `AD_UnitData` and `DA_EventUnitData`.
#pragma once

#include "core/session.h"
#include "town/units/unit_tables.h"

namespace quillhaven
{

struct PlannedUnits
{
    std::vector<int> userADUnitData, userDAEventUnitData; // rows of the two
};

void AddPlannedUnits(const std::vector<int>& rows, Table<s_AD_UnitData>&); // those that fit the player's level

} // namespace quillhaven
