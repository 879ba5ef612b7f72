// Rectangles in the 2D UI that show something: see label.h and sprite.h.
#pragma once

#include <array>

#include "engine/drawable.h"

namespace engine
{

// By rows from the top left.
enum class Pivot
{
    TopLeft,
    Top,
    TopRight,
    Left,
    Center,
    Right,
    BottomLeft,
    Bottom,
    BottomRight
};

vec2 shareOf(Pivot); // where it lies in a rectangle, from the lower left (0…1)

class Widget : public Drawable
{
public:
    int depth = 0;
    int width = 100, height = 100;
    Color color; // its alpha also fades the widgets below

    Pivot pivot() const { return pivot_; }
    void setPivot(Pivot); // the rectangle stays, the object's position moves

    virtual vec2 size() const { return {width, height}; } // what it really takes: a label may follow its text
    Rect localRect() const;
    std::array<vec3, 4> localCorners() const; // bottom-left, top-left, top-right, bottom-right
    std::array<vec3, 4> worldCorners() const;

    int depthInQueue() const override { return depth; }
    float ownAlpha() const override { return color.a; }

    static void describe(Class<Widget>);

protected:
    // For drawing: from the widget's units to pixels, as `matrix * vec3(place, 1)`.
    glm::mat3x2 toPixels(const Brush&) const;
    vec2 pivotShare() const { return shareOf(pivot_); }

private:
    Pivot pivot_ = Pivot::Center;
};

using Corners = std::array<vec2, 4>;
Corners cornersOf(const Rect&, const glm::mat3x2& toPixels); // in the order of `Canvas::quad`

} // namespace engine
