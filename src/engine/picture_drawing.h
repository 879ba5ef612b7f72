// Draws pictures pixel by pixel, as content/pictures describes them.
#pragma once

#include "engine/canvas.h"
#include "engine/classes.h"

namespace engine
{

// A rounded box with a gradient, a border and a soft shadow, which takes its room inside `size`. Made larger where the
// corners need it.
struct BoxStyle
{
    vec2 size{0, 0};
    float radius = 27, border = 4;
    float shadow = 9, shadowStrength = 0.35f;
    Color shadowColor{0, 0, 0, 1}; // a bright one makes it a glow
    float shine = 0;               // how much the upper half is lighter
    Color top, bottom, edge;

    float corner() const; // what must keep its shape when the box is stretched

    static void describe(Class<BoxStyle>);
};

TexturePtr drawBox(const BoxStyle&);
TexturePtr cutToInk(const Texture&); // none when nothing is left
TexturePtr resize(const Texture&, int width, int height);
void tint(Texture&, Color);
void divideByAlpha(Texture&);
void spreadColors(Texture&); // into what is transparent, or a dark rim shows where the picture is drawn larger
void drawOver(Texture& below, const Texture& above, int left, int top);

} // namespace engine
