/*
 * Draws a grid of cells on the ground around an object, each filled with the same patches. draw()
 * works out the colours once, has FieldView turn each cell into four points on the screen, and
 * passes these to drawCell(), which a subclass may replace.
 */
#include "engine/field/cell_patches.h"

#include "engine/field/town_light.h"
#include "engine/json.h"

namespace engine
{

void CellPatches::draw(Brush& brush)
{
    const FieldView view(brush);
    Color light =
        valueOr(material.colors, "_TintColor", {}) * (marks || !isInTown() ? Color() : townLight().onGround());
    light.a *= brush.alpha;
    Color cover = valueOr(material.colors, "_MainColor", {});
    // Without "_Selected" the share is 0, and the cover is not drawn at all.
    cover.a *= valueOr(material.numbers, "_Selected", 0) * brush.alpha;
    const glm::mat4& pose = object().worldMatrix();
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column)
        {
            // The grid is centred on the object: with 3 columns and 1 row, the first corner is at
            // x -1.5, z 0.5. Halving as float keeps that half.
            const vec3 corner(float(column) - float(columns) / 2, 0, float(rows) / 2 - float(row));
            // The sides follow the object's own axes, so the cells turn and scale with it.
            const auto cell = view.findCell(object().toWorld(corner), vec3(pose[0]), -vec3(pose[2]));
            if (!cell)
                continue;
            drawCell(brush.canvas, *cell, light);
            if (cover.a > 0)
                GroundPatch{}.draw(brush.canvas, *cell, cover);
        }
}

void CellPatches::drawCell(Canvas& canvas, const CellCorners& cell, Color light) const
{
    for (const GroundPatch& patch : patches)
        patch.draw(canvas, cell, light);
}

const LayoutClasses cellPatchesClass{classOf<CellPatches>};

void CellPatches::describe(Class<CellPatches> c)
{
    c.fields<&CellPatches::patches, &CellPatches::columns, &CellPatches::rows, &CellPatches::marks>();
}

} // namespace engine
