// Printed text. `[rrggbb]` and `[rrggbbaa]` change the colour until `[-]`, and nest.
#pragma once

#include "engine/ui/widget.h"

namespace engine
{

class Label : public Widget
{
public:
    enum class Overflow
    {
        Shrink,
        Clamp,
        Grow,
        Wrap
    }; // Wrap: fixed width, the height follows

    std::string text;
    std::string font;
    int fontSize = 30;
    Color effectColor{0, 0, 0, 0}; // the outline; none while transparent
    Overflow overflow = Overflow::Shrink;
    Pivot alignment = Pivot::Center;

    vec2 printedSize() const; // in units, valid right after a change

    void draw(Brush&) override;

    static void describe(Class<Label>);
};

} // namespace engine
