// What a building consists of once it stands in the town: its root with the FieldUnitObject, below that the frame, and
// below the frame the model.
#pragma once

#include <algorithm>

#include "town/units/field_unit.h"

namespace quillhaven
{

// None while nothing of it has been made.
template <class Part>
Ref<Part> PartOf(Ref<Object> building)
{
    for (; building; building = building->child(size_t(0)))
        if (const auto part = building->get<Part>())
            return part;
    return {};
}

template <class Part>
Ref<Part> PartOf(const FieldUnitPtr& unit)
{
    return unit ? PartOf<Part>(unit->cur_Prefab) : nullptr;
}

// Levels beyond the list are like the last one.
inline float AtLevel(const std::vector<float>& byLevel, int level)
{
    return byLevel.empty() ? 0 : byLevel[size_t(std::clamp(level, 1, int(byLevel.size())) - 1)];
}

// How high over it its effects float.
inline float EffectHeight(const FieldUnit& unit)
{
    return AtLevel(unit._unit_UI().fx_height, unit.level);
}

} // namespace quillhaven
