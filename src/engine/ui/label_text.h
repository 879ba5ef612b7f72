// Text for a label: with its marks read and broken into lines that suit a box.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/vectors.h"

namespace engine
{

// What happens to text that is larger than the label.
enum class Overflow
{
    Shrink, // it is printed smaller
    Clamp,  // lines that don't fit are left out
    Grow,   // the label takes the size of its text
    Wrap    // the label keeps its width and grows downwards
};

struct LabelStyle
{
    std::string font;
    int fontSize = 30;
    int spacingY = 0;     // between the lines
    bool marks = true;    // false: they are shown as they stand, as in what players type
    bool isTyped = false; // right now: words don't jump to other lines
    Overflow overflow = Overflow::Shrink;

    bool operator==(const LabelStyle&) const = default;
};

struct LabelText
{
    struct Run
    {
        std::string text;
        std::optional<Color> color; // none: the label's
    };

    std::vector<std::vector<Run>> lines;
    float scale = 1; // below 1 when shrunk
    vec2 size{0, 0}; // as printed, in units
};

LabelText layOut(std::string_view, const LabelStyle&, vec2 box);

} // namespace engine
