// Darkens the screen, but for the places that a guide explains.
#pragma once

#include "core/game.h"
#include "engine/ui/widget.h"

namespace quillhaven
{

class GuideShade : public Widget
{
public:
    std::vector<Ref<Widget>> lit;

    void draw(Brush&) override;

    static void describe(Class<GuideShade>);

private:
    std::vector<Rect> Holes() const; // in its own units
};

} // namespace quillhaven
