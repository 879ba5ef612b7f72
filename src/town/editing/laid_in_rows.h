// Things of which the player lays one after the other, while the server is told.
#pragma once

#include "town/units/field_unit.h"

namespace quillhaven
{

constexpr bool IsLaidInRows(FIELD_UNIT_TYPE type)
{
    return IsRoadOrWall(type) || type == FIELD_DECO || type == FIELD_JOIN_DECO;
}

} // namespace quillhaven
