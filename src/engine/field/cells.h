// The town's ground is a grid of cells, one world unit each: columns run along x, rows against z.
#pragma once

#include "engine/camera.h"

namespace engine
{

struct Cell
{
    int column = 0, row = 0;

    bool operator==(const Cell&) const = default;
};

// The cells that something covers, from its first one.
struct CellArea
{
    int column = 0, row = 0, columns = 1, rows = 1;

    int lastColumn() const { return column + columns - 1; }
    int lastRow() const { return row + rows - 1; }
    bool operator==(const CellArea&) const = default;
};

Cell cellUnder(vec3 place);
vec3 cellCorner(Cell); // where what covers this cell first has its origin
vec3 cellCentre(Cell);
std::optional<vec3> groundHit(const Ray&); // also beyond the map

} // namespace engine
