/*
 * Maps a patch from shares of a cell to pixels by blending the cell's four corners, so it follows
 * the cell's slanted shape on the screen.
 */
#include "engine/field/ground_patch.h"

namespace engine
{

void GroundPatch::describe(Class<GroundPatch> c)
{
    c.fields<&GroundPatch::low, &GroundPatch::high, &GroundPatch::color>();
}

void GroundPatch::draw(Canvas& canvas, const CellCorners& cell, Color light) const
{
    const auto at = [&](float x, float y) {
        return glm::mix(glm::mix(cell[0], cell[1], x), glm::mix(cell[3], cell[2], x), y);
    };
    canvas.quad(nullptr, {at(low.x, low.y), at(high.x, low.y), at(high.x, high.y), at(low.x, high.y)}, color * light);
}

} // namespace engine
