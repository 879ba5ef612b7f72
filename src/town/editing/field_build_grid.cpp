/*
 * Lays a square over each cell under a thing being placed, asks the map whether it can be built
 * on, and lets the OK button follow the result. MakeGrid fixes size and ground, so it must come
 * before MoveGrid, which reuses both at each new corner. Pieces from SetGroup are judged with the
 * area until they are replaced or HideGrid drops them.
 */
#include "town/editing/field_build_grid.h"

#include "core/session.h"
#include "engine/layout.h"
#include "town/editing/ui_field_edit.h"
#include "town/ground/field_map_manager.h"
#include "town/units/field_area_data.h"

namespace quillhaven
{

namespace
{

CellArea areaFrom(vec3 corner, int sizeX, int sizeZ, int rotate)
{
    // The corner lies between cells, so the lookup goes half a cell inward; rows run toward
    // negative z.
    const Cell first = cellUnder(corner + vec3(0.5f, 0, -0.5f));
    // A quarter turn swaps the sides: 2 by 3 at 90 degrees covers 3 columns and 2 rows.
    if (rotate == 90 || rotate == 270)
        std::swap(sizeX, sizeZ);
    return {first.column, first.row, sizeX, sizeZ};
}

uint8_t weightFor(int ground)
{
    return ground == 1 ? TileAttData::plain : TileAttData::second;
}

} // namespace

void FieldBuildGrid::MakeGrid(vec3 corner, int sizeX, int sizeZ, int rotate, int ground)
{
    cells = areaFrom(corner, sizeX, sizeZ, rotate);
    cur_Move_Weight = weightFor(ground);
    MoveGrid(corner);
}

void FieldBuildGrid::SetGroup(std::vector<Cell> pieces)
{
    group = std::move(pieces);
}

void FieldBuildGrid::MoveGrid(vec3 corner)
{
    constexpr Color free{0, 1, 0, 0.5f}, taken{1, 0, 0, 0.5f};
    constexpr int aboveHeld = 2000; // or the house that the player holds would hide why it can't stand there

    const auto map = FieldMapManager::Instance();
    // The stored size is turned already; passing the angle again would swap the sides back.
    cells = areaFrom(corner, cells.columns, cells.rows, 0);
    // The first cell alone decides the height: as 1 or 0, isLow lowers every square by one unit or
    // none.
    const bool isLow = cur_Move_Weight == TileAttData::second &&
                       map->Get_Map_ATT_WEIGHT(cells.column, cells.row) == TileAttData::second;
    is_crash_area = false;
    size_t shown = 0;
    const auto draw = [&](int x, int z) {
        if (shown == tileBuildGrid.size())
            tileBuildGrid.push_back(instantiate("Prefabs/Q_Prefabs/BuildQuad", object())->get<CellPatches>());
        const auto& square = tileBuildGrid[shown++];
        const bool isFree = map->Get_Map_Is_BUILD(x, z, cur_Move_Weight);
        is_crash_area |= !isFree;
        square->material.colors["_TintColor"] = isFree ? free : taken;
        square->queue = isFree ? 0 : aboveHeld;
        square->object().setPosition(cellCentre({x, z}) - vec3(0, isLow, 0));
        square->object().setActive(true);
    };
    forEachCell(cells, draw);
    for (const Cell& piece : group)
        draw(piece.column, piece.row);
    // Squares are reused: after 3 by 3, a thing of 2 by 2 without a group hides five.
    for (; shown < tileBuildGrid.size(); ++shown)
        tileBuildGrid[shown]->object().setActive(false);
    UIFieldEdit::Instance()->EnableOKBtn(!is_crash_area);
}

bool FieldBuildGrid::Is_BuidableArea(vec3 corner, int sizeX, int sizeZ, int rotate, int ground) const
{
    const auto map = FieldMapManager::Instance();
    bool isFree = true;
    forEachCell(areaFrom(corner, sizeX, sizeZ, rotate),
                [&](int x, int z) { isFree &= map->Get_Map_Is_BUILD(x, z, weightFor(ground)); });
    return isFree;
}

// The instance is looked up when the callback runs, not while this constant is set up.
const SessionEnds buildGridEnds{{[] { FieldBuildGrid::Instance()->HideGrid(); }}};

void FieldBuildGrid::HideGrid()
{
    group.clear();
    for (const auto& square : tileBuildGrid)
        square->object().setActive(false);
}

bool FieldBuildGrid::Covers(Cell cell) const
{
    const bool isInArea = cell.column >= cells.column && cell.column <= cells.lastColumn() && cell.row >= cells.row &&
                          cell.row <= cells.lastRow();
    return isInArea || std::ranges::find(group, cell) != group.end();
}

} // namespace quillhaven
