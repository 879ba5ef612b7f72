// A picture on the sea or over it, which faces the viewer and sways with the waves. What floats is mirrored in the
// water and leaves a wake while it sails.
#pragma once

#include "adventures/ocean/lc_walker.h"
#include "engine/field/field_drawable.h"

namespace quillhaven
{

class SeaSprite : public Drawable
{
public:
    std::string picture; // of the atlas "Ocean"; at night its "…_lights" shine over it
    float height = 1;
    float sway = 0; // in degrees to either side
    float flap = 0; // beats of its wings in a second
    bool floats = true;
    bool turns = false; // its picture looks to the right, and turns with the object

    float distance() const override { return object().worldPosition().z; }
    void draw(Brush&) override;

    static void describe(Class<SeaSprite>);

private:
    bool IsSailing() const;
    void DrawWake(Brush&, const FieldView&) const;
};

// The bright water and the surf around an island.
class Shallows : public Drawable
{
public:
    float radius = 1;

    int renderQueue() const override { return 950; }
    void draw(Brush&) override;

    static void describe(Class<Shallows>);
};

} // namespace quillhaven
