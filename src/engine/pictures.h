// Pictures and printed text. All art is described in content/pictures.json: an emoji, a drawn box, or a file.
#pragma once

#include <string>
#include <string_view>

#include "engine/canvas.h"

namespace engine
{

// A part of a texture with a natural size. Borders (left, right, top, bottom, in natural pixels) keep their size when
// the picture is stretched, so that one drawn box serves widgets of every size.
struct Picture
{
    TexturePtr texture;
    Rect part{{0, 0}, {1, 1}};
    vec2 size{0, 0};
    float left = 0, right = 0, top = 0, bottom = 0;
};

class Pictures
{
public:
    // Reads the descriptions; a bad one is reported with its name and leaves the others usable.
    void load(const std::string& file);

    // `atlas` may be empty: then all are searched. None when the name is unknown. With a height in pixels, a picture
    // reduced for about that height, so that small icons stay smooth.
    const Picture* find(std::string_view atlas, std::string_view name, float pixelHeight = 0);
};

// Fonts by name and size; each size of a font is opened once. A letter that the font lacks comes from the emoji font.
class Fonts
{
public:
    // Fonts by name, from content/fonts.json; an unknown name gives the standard font, with a report.
    void load(const std::string& file);

    vec2 measure(std::string_view font, float pixelHeight, std::string_view text);
    // One line of white text, to be tinted, with an outline of so many pixels drawn alone when `outline` > 0. Kept
    // while in use.
    const Picture& print(std::string_view font, float pixelHeight, std::string_view text, float outline = 0);
    float lineHeight(std::string_view font, float pixelHeight);
};

} // namespace engine
