/*
 * Links buildings with the roads beside them and finds the cell before a door. Everything starts
 * from the footprint of a unit and the ring of cells around it. The links are kept by the
 * FieldRoadScript of each road: placing a building adds it there, and moving it away takes it out.
 * A new road does the same from its own side and lets each neighbour look for roads afresh.
 */
#include "town/ground/field_map_manager.h"
#include "town/units/field_area_data.h"
#include "town/units/field_road_script.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"

namespace quillhaven
{

namespace
{

// Those that share a side with the area; corners don't touch. One that does so with several cells comes as often.
std::vector<FieldUnitPtr> unitsBeside(const TilemapsInfo& map, const CellArea& area,
                                      std::initializer_list<FIELD_UNIT_TYPE> types)
{
    std::vector<FieldUnitPtr> found;
    for (int row = area.row - 1; row <= area.lastRow() + 1; ++row)
        for (int column = area.column - 1; column <= area.lastColumn() + 1; ++column)
        {
            const bool isInRows = row >= area.row && row <= area.lastRow();
            const bool isInColumns = column >= area.column && column <= area.lastColumn();
            // Equal means both true, a cell of the area itself, or both false, a corner. For
            // columns 3 to 4 in row 5, cell (2, 5) counts, while (3, 5) and (2, 4) are skipped.
            if (isInRows == isInColumns)
                continue;
            const FieldUnitPtr unit = map.UnitAt(column, row);
            if (unit && std::ranges::find(types, unit->unit_type) != types.end())
                found.push_back(unit);
        }
    return found;
}

} // namespace

bool FieldMapManager::IsObjectLookAtRoad(const FieldUnitPtr& unit)
{
    const auto roads = unitsBeside(*this, FieldAreaData::Footprint(*unit), {FIELD_ROAD});
    for (const FieldUnitPtr& road : roads)
        if (const auto piece = PartOf<FieldRoadScript>(road))
            piece->AddObject(unit);
    // Tells of roads, not of links: a road without a FieldRoadScript still counts.
    return !roads.empty();
}

void FieldMapManager::CleanLookAtRoad(const FieldUnitPtr& unit, int x, int z, int rotate)
{
    // Built from the place and turn passed in, because the unit itself may already have new ones.
    const CellArea area = FieldAreaData::Footprint(unit->_unit_DB(), rotate, x, z);
    for (const FieldUnitPtr& road : unitsBeside(*this, area, {FIELD_ROAD}))
        if (const auto piece = PartOf<FieldRoadScript>(road))
            piece->SubObject(unit);
}

void FieldMapManager::AddObjectLookAtSide(const FieldUnitPtr& road)
{
    const auto piece = PartOf<FieldRoadScript>(road);
    const auto buildings =
        unitsBeside(*this, FieldAreaData::Footprint(*road), {FIELD_HOUSE, FIELD_FACTORY_V1, FIELD_FACTORY_V2});
    for (const FieldUnitPtr& building : buildings)
    {
        if (piece)
            piece->AddObject(building);
        // Outside the check for the piece, so the buildings look again even if this road has no
        // script.
        FieldRoadScript::LookForRoad(building);
    }
}

vec3 FieldMapManager::GetObjectDoorPosition(const FieldUnit& unit) const
{
    const CellArea area = FieldAreaData::Footprint(unit);
    const int column = area.column + area.columns / 2, row = area.row + area.rows / 2;
    const int side = unit.rotate_y + 90 * unit._unit_DB().door_dir;
    // Full turns are taken off from 450 on, not from 360, because 360 is a side of its own. With
    // rotate_y 270 and door_dir 3 the sum 540 becomes 180, the column before the area.
    switch (side >= 450 ? side - 360 : side)
    {
    case 90:
        return cellCentre({column, area.lastRow() + 1});
    case 180:
        return cellCentre({area.column - 1, row});
    case 270:
        return cellCentre({column, area.row - 1});
    case 360:
        return cellCentre({area.lastColumn() + 1, row});
    }
    return cellCentre({}); // it has no door
}

} // namespace quillhaven
