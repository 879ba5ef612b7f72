// What a building consists of once it stands in the town: its FieldUnitObject, its model ...
#pragma once

#include "town/map/field_unit.h"

namespace quillhaven
{

// None while there is no such building or nothing of it has been made.
template <class Part>
Ref<Part> PartOf(const std::shared_ptr<FieldUnit>& unit)
{
    if (!unit || !unit->cur_Prefab)
        return {};
    const auto parts = unit->cur_Prefab->getBelow<Part>(true);
    return parts.empty() ? nullptr : parts.front();
}

} // namespace quillhaven
