/*
 * Keeps one position for the whole program: the middle of the unit last passed to RememberWorkAt,
 * or the origin before the first call.
 */
#include "town/editing/work_place.h"

#include "engine/field/cells.h"
#include "town/units/field_unit.h"
#include "town/units/unit_tables.h"

namespace quillhaven
{

namespace
{

vec3 workPlace{0};

} // namespace

void RememberWorkAt(const FieldUnit& unit)
{
    const FieldUnitData_DB& kind = unit._unit_DB();
    const vec3 near = cellCorner({unit.pos_x, unit.pos_z});
    // The corner just past the last cell: a 3 by 2 unit at (10, 4) gives (13, 6).
    const vec3 far = cellCorner({unit.pos_x + kind.build_size_x, unit.pos_z + kind.build_size_z});
    workPlace = (near + far) * 0.5f;
}

vec3 WorkPlace()
{
    return workPlace;
}

} // namespace quillhaven
