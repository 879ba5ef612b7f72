// Plain coloured pieces of ground, gathered and drawn in one go.
#pragma once

#include "engine/canvas.h"
#include "engine/classes.h"

namespace engine
{

// A coloured patch of a cell: x along the columns, y along the rows, both 0…1 across it.
struct GroundPatch
{
    vec2 low{0, 0}, high{1, 1};
    Color color;

    static void describe(Class<GroundPatch>);
};

class GroundMesh
{
public:
    using Corners = std::array<vec2, 4>; // in pixels: of the first column and row, then around by the columns

    void add(const Corners&, Color far, Color near); // of the first two corners and the last two
    void add(const Corners& cell, const GroundPatch&, Color light);
    void draw(Canvas&) const;

private:
    std::vector<Vertex> vertices_;
    std::vector<int> indices_;
};

} // namespace engine
