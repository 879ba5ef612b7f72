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
    BoxStyle scaled(float times) const;

    static void describe(Class<BoxStyle>);
};

// A plain shape: an upright rectangle between two corners, or whatever lies between more of them.
struct ShapeStyle
{
    std::vector<vec2> corners; // from its place, y down
    bool curved = false;       // the corners only bend it
    float radius = 0;          // rounds them outwards
    Color top, bottom;

    Rect area() const;
    ShapeStyle scaled(float times) const;
};

TexturePtr drawBox(const BoxStyle&);
TexturePtr drawShape(const ShapeStyle&); // its area, in whole pixels
TexturePtr cutToInk(const Texture&);     // none when nothing is left
TexturePtr resize(const Texture&, int width, int height);
TexturePtr enlarge(const Texture&, int width, int height); // keeps the edges of drawn art sharp
TexturePtr castShadow(const Texture&);                     // of what stands upright, on the ground to its right
void tint(Texture&, Color);
void colorLeaves(Texture&, Color);         // all that is green
void coverWithSnow(Texture&, float depth); // on what lies upwards, so many pixels
void divideByAlpha(Texture&);
void spreadColors(Texture&); // into what is transparent, or a dark rim shows where the picture is drawn larger
void drawOver(Texture& below, const Texture& above, int left, int top);

} // namespace engine
