#include "town/editing/field_drag_script.h"

#include <cmath>

#include "engine/field/cells.h"
#include "town/editing/field_input_manager.h"
#include "town/ground/field_map_manager.h"
#include "town/views/unit_parts.h"

namespace quillhaven
{

namespace
{

// False once the sweep is over: it may have met a full storehouse.
bool Pass(const FieldUnitPtr& unit)
{
    const e_EditMode mode = FieldInputManager::Instance()->selectObj.editMode;
    const auto behaviour = PartOf<FieldUnitObject>(unit);
    if (mode == e_EditMode::Havesting)
        behaviour->ProductCollect();
    else if (mode == e_EditMode::Seeding)
        behaviour->FieldUnitProductStart(false);
    else
        return false;
    return true;
}

bool TakesPart(const FieldUnitPtr& unit)
{
    return unit && unit->cur_Prefab && (IsSwept(unit->unit_type) || unit->unit_type == FIELD_FACTORY_V1);
}

} // namespace

void FieldDragScript::AddMoveTarget(vec3 target)
{
    ComputeRayDrag(lastTarget.value_or(target), target);
    lastTarget = target;
}

// From cell to cell, always over the border that comes first.
void FieldDragScript::ComputeRayDrag(vec3 from, vec3 to)
{
    const auto map = FieldMapManager::Instance();
    const vec2 start(from.x, -from.z), way(to.x - from.x, from.z - to.z);
    const glm::ivec2 step(way.x < 0 ? -1 : 1, way.y < 0 ? -1 : 1);
    glm::ivec2 cell(glm::floor(start));
    const glm::ivec2 last(glm::floor(start + way));
    const vec2 perCell = 1.f / glm::max(glm::abs(way), vec2(1e-6f)); // share of the way
    vec2 border = glm::abs(vec2(cell) + vec2(glm::max(step, glm::ivec2(0))) - start) * perCell;
    FieldUnitPtr before;
    for (int left = std::abs(last.x - cell.x) + std::abs(last.y - cell.y); left >= 0; --left)
    {
        const FieldUnitPtr unit = map->UnitAt(cell.x, cell.y);
        if (unit != before && TakesPart(unit) && !Pass(unit))
            return;
        before = unit;
        const int axis = border.x <= border.y ? 0 : 1;
        cell[axis] += step[axis];
        border[axis] += perCell[axis];
    }
}

} // namespace quillhaven
