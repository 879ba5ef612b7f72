// Printed text, standing at the label's pivot. `[rrggbb]` and `[rrggbbaa]` change the colour until `[-]`, and nest.
#pragma once

#include "engine/pictures.h"
#include "engine/ui/label_text.h"
#include "engine/ui/widget.h"

namespace engine
{

class Label : public Widget, public LabelStyle
{
public:
    std::string text;
    Color effectColor{0, 0, 0, 0}; // the outline; none while transparent

    // For an input field: a caret stands behind the text; a hint is paler.
    bool caret = false, hint = false;

    vec2 printedSize() const { return laidOut().size; } // in units, valid right after a change
    vec2 size() const override;

    void draw(Brush&) override;

    static void describe(Class<Label>);

private:
    struct Print // of a piece of a line
    {
        Picture picture;
        vec2 at{0, 0}; // its top left from the pivot, in pixels, y down
        std::optional<Color> color;
        bool outline = false;
    };

    const LabelText& laidOut() const;
    void printFor(float height);
    void print(float height);
    Color colorOf(const Print&) const;

    // What the lines were made from: an unchanged label is neither laid out nor printed again.
    mutable std::tuple<std::string, LabelStyle, int, int, Pivot, bool> source_;
    mutable LabelText laidOut_;
    mutable bool printed_ = false;

    std::vector<Print> prints_;
    Print caret_;
    float printedHeight_ = 0, lastHeight_ = 0; // of the letters, in pixels
};

} // namespace engine
