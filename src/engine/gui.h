// Simple things shown at once, in pixels and over everything else, from a component's `on_gui`: full-screen pictures
// and aids for developers.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/pictures.h"

namespace engine
{

class Gui
{
public:
    int fontSize = 30;
    Color color{0, 0, 0, 1}; // of texts

    void label(vec2 at, std::string_view text);
    bool button(const Rect&, std::string_view text); // true in the frame in which it is pressed
    void textField(const Rect&, std::string& text, size_t longest);
    // Turned clockwise about a pixel. No picture shows nothing.
    void picture(const Picture*, const Rect&, Color tint = {}, float degrees = 0, vec2 pivot = {0, 0});

    void beginFrame() { pieces_.clear(); }
    void draw(Canvas&) const;

private:
    struct Piece
    {
        Picture picture;
        std::array<vec2, 4> corners;
        Color tint;
    };

    std::vector<Piece> pieces_;
    vec2 edited_{-1, -1}; // corner of the field that takes the typed text
};

Gui& gui();

} // namespace engine
