// What a building is about, and each of its slots.
#pragma once

#include "production/storehouse/material_tables.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

inline bool IsEmpty(const s_Material& slot)
{
    return slot.material_index == 0;
}

inline bool IsReady(const s_Material& slot)
{
    return !IsEmpty(slot) && slot.MtrlTimeSpan() == Duration();
}

inline bool IsMaking(const s_Material& slot)
{
    return !IsEmpty(slot) && slot.MtrlTimeSpan() > Duration();
}

inline bool IsSite(const FieldUnit& unit) // also one that is finished, until the player has touched it
{
    return unit.pro_state == BUILDING_STATE_START || unit.pro_state == BUILDING_STATE_COMPLET ||
           unit.pro_state == BUILDING_STATE_COMPLET_TOUCH;
}

} // namespace quillhaven
