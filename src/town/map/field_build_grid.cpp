/*
 * Shows where a placed thing would stand, with one coloured quad per cell, and answers whether an
 * area is free. MakeGrid sets the area and the ground to look for; MoveGrid keeps the size and
 * ground of the last MakeGrid and changes only the corner. Both end in Draw, which asks the map
 * about every cell, takes quads from a growing pool and lets the OK button follow the result.
 */
#include "town/map/field_build_grid.h"

#include "engine/layout.h"
#include "town/input/ui_field_edit.h"
#include "town/map/field_area_data.h"
#include "town/map/field_map_manager.h"

namespace quillhaven
{

namespace
{

CellArea areaFrom(vec3 corner, int sizeX, int sizeZ, int rotate)
{
    // Half a unit inwards, because the corner itself is a point that several cells share.
    const Cell first = cellUnder(corner + vec3(0.5f, 0, -0.5f));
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
    Draw();
}

void FieldBuildGrid::MoveGrid(vec3 corner)
{
    // The stored sizes are already swapped for the rotation: 2 by 3 at 90 degrees is kept as 3 by
    // 2. Passing the angle again would swap them back.
    cells = areaFrom(corner, cells.columns, cells.rows, 0);
    Draw();
}

bool FieldBuildGrid::Is_BuidableArea(vec3 corner, int sizeX, int sizeZ, int rotate, int ground) const
{
    const auto map = FieldMapManager::Instance();
    bool isFree = true;
    forEachCell(areaFrom(corner, sizeX, sizeZ, rotate),
                [&](int x, int z) { isFree &= map->Get_Map_Is_BUILD(x, z, weightFor(ground)); });
    return isFree;
}

void FieldBuildGrid::HideGrid()
{
    for (const auto& square : tileBuildGrid)
        square->object().setActive(false);
}

void FieldBuildGrid::Draw()
{
    constexpr Color free{0, 1, 0, 0.5f}, taken{1, 0, 0, 0.5f};

    const auto map = FieldMapManager::Instance();
    const bool isLow = cur_Move_Weight == TileAttData::second &&
                       map->Get_Map_ATT_WEIGHT(cells.column, cells.row) == TileAttData::second;
    // The pool may hold more quads than this area needs, and the surplus would stay visible.
    HideGrid();
    is_crash_area = false;
    forEachCell(cells, [&, next = size_t(0)](int x, int z) mutable {
        if (next == tileBuildGrid.size())
            tileBuildGrid.push_back(instantiate("Prefabs/Q_Prefabs/BuildQuad", object())->get<CellPatches>());
        const auto square = tileBuildGrid[next++];
        const bool isFree = map->Get_Map_Is_BUILD(x, z, cur_Move_Weight);
        is_crash_area |= !isFree;
        square->material.colors["_TintColor"] = isFree ? free : taken;
        // isLow counts as 0 or 1, so the quads sink by one unit there.
        square->object().setPosition(cellCentre({x, z}) - vec3(0, isLow, 0));
        square->object().setActive(true);
    });
    UIFieldEdit::Instance()->EnableOKBtn(!is_crash_area);
}

} // namespace quillhaven
