#include "tutorial/guide_shade.h"

#include <algorithm>

namespace quillhaven
{

const LayoutClasses guideShadeClass{classOf<GuideShade>};

void GuideShade::describe(Class<GuideShade> c)
{
    c.base<Widget>();
}

std::vector<Rect> GuideShade::Holes() const
{
    std::vector<Rect> holes;
    for (const Ref<Widget>& place : lit)
        if (place && place->object().active())
        {
            const auto corners = place->worldCorners();
            const Rect hole{object().toLocal(corners[0]), object().toLocal(corners[2])};
            holes.push_back(hole.cutTo(localRect()));
        }
    return holes;
}

// Every edge of a hole goes on through the whole shade: what lies between them is either dark or lit.
void GuideShade::draw(Brush& brush)
{
    const std::vector<Rect> holes = Holes();
    std::vector<float> xs{localRect().low.x, localRect().high.x}, ys{localRect().low.y, localRect().high.y};
    for (const auto& [low, high] : holes)
    {
        xs.insert(xs.end(), {low.x, high.x});
        ys.insert(ys.end(), {low.y, high.y});
    }
    std::ranges::sort(xs);
    std::ranges::sort(ys);

    const glm::mat3x2 matrix = toPixels(brush);
    for (size_t y = 1; y < ys.size(); ++y)
        for (size_t x = 1; x < xs.size(); ++x)
        {
            const Rect part{{xs[x - 1], ys[y - 1]}, {xs[x], ys[y]}};
            const auto covers = [&part](const Rect& hole) { return hole.contains(part.centre()); };
            if (std::ranges::none_of(holes, covers))
                brush.canvas.quad(nullptr, cornersOf(part, matrix), color * Color{1, 1, 1, brush.alpha});
        }
}

} // namespace quillhaven
