#include "town/editing/field_unit_grid.h"

#include "core/session.h"
#include "engine/field/cell_patches.h"
#include "engine/layout.h"
#include "town/ground/field_map_manager.h"

namespace quillhaven
{

void FieldUnitGrid::MakeUnitGrid(const CellArea& area)
{
    const auto map = FieldMapManager::Instance();
    const bool isLow = map->Get_Map_ATT_WEIGHT(area.column, area.row) != TileAttData::plain;
    const auto squares = instantiate("Prefabs/Q_Prefabs/BuildQuad1", object())->get<CellPatches>();
    squares->columns = area.columns;
    squares->rows = area.rows;
    const vec3 middle(float(area.columns) / 2, -float(isLow), -float(area.rows) / 2);
    squares->object().setPosition(cellCorner({area.column, area.row}) + middle);
}

void FieldUnitGrid::MakeBushGrid(vec3 corner)
{
    instantiate("Prefabs/Q_Prefabs/BuildQuad5", object())->setPosition(corner + vec3(2.5f, 0, -2.5f));
}

const SessionEnds unitGridEnds{{[] { FieldUnitGrid::Instance()->RemoveUnitGrid(); }}};

void FieldUnitGrid::RemoveUnitGrid()
{
    object().destroyChildren();
}

} // namespace quillhaven
