/*
 * Gathers quads as four vertices and six indices each, then hands them all to the canvas in one
 * call. Nothing empties the lists, so drawing again repeats the same pieces.
 */
#include "engine/field/ground_mesh.h"

namespace engine
{

void GroundPatch::describe(Class<GroundPatch> c)
{
    c.field("low", &GroundPatch::low).field("high", &GroundPatch::high).field("color", &GroundPatch::color);
}

void GroundMesh::add(const Corners& corners, Color far, Color near)
{
    // Indices count from the vertices already there: after two quads the next uses 8, 9, 10 and 8,
    // 10, 11.
    const int at = int(vertices_.size());
    vertices_.insert(vertices_.end(), {{corners[0], far}, {corners[1], far}, {corners[2], near}, {corners[3], near}});
    indices_.insert(indices_.end(), {at, at + 1, at + 2, at, at + 2, at + 3});
}

void GroundMesh::add(const Corners& cell, const GroundPatch& patch, Color light)
{
    const auto at = [&](float x, float y) {
        return glm::mix(glm::mix(cell[0], cell[1], x), glm::mix(cell[3], cell[2], x), y);
    };
    const vec2 low = patch.low, high = patch.high;
    const Color color = patch.color * light;
    add({at(low.x, low.y), at(high.x, low.y), at(high.x, high.y), at(low.x, high.y)}, color, color);
}

void GroundMesh::draw(Canvas& canvas) const
{
    canvas.triangles(nullptr, vertices_, indices_);
}

} // namespace engine
