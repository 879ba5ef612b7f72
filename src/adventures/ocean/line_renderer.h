// A line through places around its object, as wide everywhere as the viewer's distance makes it.
#pragma once

#include "core/game.h"
#include "engine/drawable.h"

namespace quillhaven
{

class LineRenderer : public Drawable
{
public:
    std::vector<vec3> positions;
    float width = 1;        // in the world's units
    int cornerVertices = 0; // that round each bend
    Color color;

    void draw(Brush&) override;

    static void describe(Class<LineRenderer>);
};

} // namespace quillhaven
