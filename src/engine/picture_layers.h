// A picture as content/pictures describes it: layers that lie over one another.
#pragma once

#include "engine/font_files.h"
#include "engine/picture_drawing.h"

namespace engine
{

constexpr float largestPicture = 2048; // that a description may ask for, in pixels

// Shows an emoji, a text, a file, another picture, a box or a shape, tinted with the colour, or the plain colour.
struct PictureLayer
{
    std::string emoji, text, file;
    std::string picture; // its atlas and name: "Town/castle"
    BoxStyle box;
    std::vector<vec2> shape; // its corners, see ShapeStyle, from the layer's place
    bool curved = false;
    float radius = 0;
    Color color{0, 0, 0, 0}, below{0, 0, 0, 0}; // a shape changes from one to the other
    Color leaves{0, 0, 0, 0};                   // what is green gets this colour instead
    bool hasSnow = false;                       // on each of its parts
    bool hasShade = false;                      // on the ground at its feet, or it would hover
    float height = 0;                           // natural; standard: as drawn
    vec2 at{0, 0};                              // of its centre, from the centre of the first layer
    std::vector<vec2> again;                    // other places where the same stands, too
    bool isOpenAir = false;                     // the first one's: the picture shows the season, see town_dress.h

    bool isUsable() const;
    bool isPrinted() const; // comes in one size

    static void describe(Class<PictureLayer>);
};

// A layer with what was printed for it: all that drawing it takes, also on a worker.
struct PicturePart
{
    PictureLayer layer;
    TexturePtr printed;
    std::vector<PicturePart> parts; // of the other picture
    float snow = 0;                 // how deep it lies, in natural pixels

    Rect area() const; // from the middle of the first layer
    TexturePtr draw(float scale) const;

private:
    TexturePtr drawBare(float scale, float snow) const;
};

PicturePart shadeOf(const PicturePart&); // on the ground, in each of its places

// None when there is no such letter or file, or when the layer comes in any size.
TexturePtr print(const PictureLayer&, const std::string& folder, const FontFiles&, TTF_Font* emoji);

Rect areaOf(const std::vector<PicturePart>&); // of all together
TexturePtr compose(const std::vector<PicturePart>&, float scale);
TexturePtr composeWhenSeen(std::vector<PicturePart>, float scale); // the same, with its colours spread

} // namespace engine
