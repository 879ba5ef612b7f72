// A plainly coloured patch of a cell: x along the columns, y along the rows, both 0…1 across it.
#pragma once

#include "engine/canvas.h"
#include "engine/classes.h"

namespace engine
{

using CellCorners = std::array<vec2, 4>; // in pixels: of the first column and row, then around by the columns

struct GroundPatch
{
    vec2 low{0, 0}, high{1, 1};
    Color color;

    void draw(Canvas&, const CellCorners&, Color light) const;

    static void describe(Class<GroundPatch>);
};

} // namespace engine
