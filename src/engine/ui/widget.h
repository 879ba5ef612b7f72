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

class Widget : public Drawable
{
public:
    int depth = 0;
    int width = 100, height = 100;
    Color color;

    Pivot pivot() const { return pivot_; }
    void setPivot(Pivot); // the rectangle stays, the object's position moves

    Rect localRect() const;
    std::array<vec3, 4> localCorners() const; // bottom-left, top-left, top-right, bottom-right
    std::array<vec3, 4> worldCorners() const;

    int depthInQueue() const override { return depth; }
    float ownAlpha() const override { return color.a; }

    static void describe(Class<Widget>);

protected:
    // The rectangle's corners on the screen, for drawing.
    std::array<vec2, 4> screenCorners(const Brush&, const Rect& local) const;

private:
    Pivot pivot_ = Pivot::Center;
};

std::vector<Ref<Widget>> widgetsBelow(const Object&, bool hiddenToo = false);

} // namespace engine
