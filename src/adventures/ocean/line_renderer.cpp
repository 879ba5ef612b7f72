/*
 * Draws a line through its positions: each is taken into the world and then into the view, and
 * every two neighbours that the view finds are joined by a quad, with a filled polygon at the
 * second to cover the bend. Widths are multiplied by the unit of each spot, so a quad can be wider
 * at one end than at the other.
 */
#include "adventures/ocean/line_renderer.h"

#include <numbers>

#include "engine/field/field_drawable.h"

namespace quillhaven
{

namespace
{

using Spot = FieldView::Spot;

void DrawLine(Brush& brush, const Spot& from, const Spot& to, float width, Color color)
{
    const vec2 way = to.at - from.at;
    // Without a length there is no direction to normalize.
    if (way == vec2(0))
        return;
    const vec2 aside = glm::normalize(vec2(-way.y, way.x)) * width / 2.f;
    const vec2 start = aside * from.unit, end = aside * to.unit;
    brush.canvas.quad(nullptr, {from.at - start, from.at + start, to.at + end, to.at - end}, color);
}

void DrawBend(Brush& brush, const Spot& spot, float width, int corners, Color color)
{
    std::vector<Vertex> rim;
    std::vector<int> triangles;
    for (int i = 0; i < corners; ++i)
    {
        const float angle = 2 * std::numbers::pi_v<float> * float(i) / float(corners);
        rim.push_back({spot.at + vec2(std::cos(angle), std::sin(angle)) * width / 2.f * spot.unit, color});
        // A fan around the first point of the rim: 10 corners give 8 triangles, and fewer than 3
        // give none.
        if (i >= 2)
            triangles.insert(triangles.end(), {0, i - 1, i});
    }
    brush.canvas.triangles(nullptr, rim, triangles);
}

} // namespace

void LineRenderer::draw(Brush& brush)
{
    const FieldView view(brush);
    const Color seen = color * Color{1, 1, 1, brush.alpha};
    std::optional<Spot> last;
    for (const vec3 position : positions)
    {
        const auto spot = view.find(object().toWorld(position));
        if (last && spot)
        {
            DrawLine(brush, *last, *spot, width, seen);
            DrawBend(brush, *spot, width, cornerVertices, seen);
        }
        // Kept even when nothing was found, so the line breaks there instead of bridging the gap.
        last = spot;
    }
}

const LayoutClasses lineRendererClass{classOf<LineRenderer>};

void LineRenderer::describe(Class<LineRenderer> c)
{
    using T = LineRenderer;
    c.fields<&T::positions, &T::width, &T::cornerVertices, &T::color, &T::queue>();
}

} // namespace quillhaven
