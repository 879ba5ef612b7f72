// A picture in the town. It stands upright with its feet on the ground and faces the viewer, however its object is
// turned; a mirrored object mirrors it, and one that leans makes it lean.
#pragma once

#include "engine/field/field_drawable.h"

namespace engine
{

// Material: "_TintColor" is multiplied with it, "_MainColor" covers it by the share "_Selected"; "_MainTex" replaces
// its picture. At night the lights of a "house" shine where there is a picture "house_lights", centred over it.
class FieldSprite : public FieldDrawable
{
public:
    std::string atlas = "Town", picture;
    float height = 1;         // in cells
    float front = 0;          // how far it stands in front of its place
    bool isShadow = false;    // of a picture that stands there
    bool isInTheOpen = false; // in winter, snow lies on it
    bool isMirrored = false;  // also without a mirrored object
    bool isHeld = false;      // in a hand: it swings about its lower end instead of leaning
    std::vector<vec3> pieces; // places around the object, to stand at each of them; none: once, at the object

    std::string* pictureName() override { return &picture; }
    void draw(Brush&) override;

    static void describe(Class<FieldSprite>);

protected:
    Coat coat() const override { return isShadow ? Coat::Shadow : Coat::Standing; }
    Color light(const Brush&) const; // that falls on it

private:
    void drawAt(Brush&, const FieldView&, FieldView::Spot) const;
    void drawLights(Brush&, vec2 middle, vec2 scale) const; // to pixels, of the picture's natural size
};

} // namespace engine
