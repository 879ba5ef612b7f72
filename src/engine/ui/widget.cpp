/*
 * Computes where a widget's rectangle lies, in its own units, in the world and in pixels.
 * localRect() puts the pivot at the object's origin, and the corner methods build on it;
 * cornersOf() takes a rectangle through the matrix that toPixels() makes.
 */
#include "engine/ui/widget.h"

#include <cmath>

namespace engine
{

vec2 shareOf(Pivot pivot)
{
    // Right is 5: column 2 gives x = 1, row 1 gives y = 0.5.
    return {float(int(pivot) % 3) / 2, 1 - float(int(pivot) / 3) / 2};
}

void Widget::setPivot(Pivot pivot)
{
    // The way to the new pivot, as the parent sees it. Widgets turn about z only.
    const vec2 way = (shareOf(pivot) - pivotShare()) * size() * vec2(object().scale());
    const float turn = glm::radians(object().angles().z), c = std::cos(turn), s = std::sin(turn);
    // A 100 by 100 widget, unscaled and unturned, moves by (-50, 50) from Center to TopLeft.
    // pivot_ changes last, since the way is measured from the old one.
    object().setPosition(object().position() + vec3(c * way.x - s * way.y, s * way.x + c * way.y, 0));
    pivot_ = pivot;
}

Rect Widget::localRect() const
{
    const vec2 all = size(), low = -pivotShare() * all;
    return {low, low + all};
}

std::array<vec3, 4> Widget::localCorners() const
{
    const auto [low, high] = localRect();
    return {vec3(low, 0), vec3(low.x, high.y, 0), vec3(high, 0), vec3(high.x, low.y, 0)};
}

std::array<vec3, 4> Widget::worldCorners() const
{
    auto corners = localCorners();
    for (vec3& corner : corners)
        corner = object().toWorld(corner);
    return corners;
}

glm::mat3x2 Widget::toPixels(const Brush& brush) const
{
    const glm::mat4 whole = brush.worldToPixels * object().worldMatrix();
    const auto pixel = [&](glm::vec4 at) { return vec2(at) / at.w; };
    const vec2 origin = pixel(whole[3]);
    // The columns are the pixel steps for one unit along x and along y, then the origin. Under a
    // perspective view this is exact near the origin and an approximation farther out.
    return {pixel(whole[3] + whole[0]) - origin, pixel(whole[3] + whole[1]) - origin, origin};
}

void Widget::describe(Class<Widget> c)
{
    c.fields<&Widget::depth, &Widget::width, &Widget::height, &Widget::color>();
    c.field("pivot", &Widget::pivot_);
}

Corners cornersOf(const Rect& rect, const glm::mat3x2& toPixels)
{
    const auto& [low, high] = rect;
    return {toPixels * vec3(low, 1), toPixels * vec3(low.x, high.y, 1), toPixels * vec3(high, 1),
            toPixels * vec3(high.x, low.y, 1)};
}

} // namespace engine
