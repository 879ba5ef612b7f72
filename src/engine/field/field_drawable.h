// What the drawn things of the town share: their place in the order of painting, a material, and how the camera sees
// them. They can also stand in a screen of the UI: on a widget they lie over it and under widgets of greater depth.
#pragma once

#include "engine/drawable.h"
#include "engine/field/footprint.h"
#include "engine/layers.h"
#include "engine/material.h"

namespace engine
{

class FieldDrawable : public Drawable
{
public:
    // Painted one after the other; within each, from far to near.
    enum class Coat
    {
        Ground = 1000,
        Flat = 1100,
        Shadow = 1200,
        Standing = 1300,
        Square = 1400 // and what the player holds above
    };

    Material material;

    int renderQueue() const override;
    int depthInQueue() const override;
    float distance() const override;

protected:
    virtual Coat coat() const = 0;
    bool isInTown() const { return object().layer == defaultLayer; }
    vec3 fromGround() const; // upwards from where it stands: in a screen, a scene may lean towards the player

private:
    const Footprint* footprint() const;

    mutable Ref<Footprint> footprint_; // a part may come to stand on another one
};

// Where the camera sees the places of the town, in pixels.
class FieldView
{
public:
    struct Spot
    {
        vec2 at;
        float unit; // pixels of a world unit there, across the view
    };

    explicit FieldView(const Brush&);

    std::optional<Spot> find(vec3 place) const; // none behind the camera
    // The corners of a cell: of its first column and row, then around by the columns. None when it is out of sight.
    std::optional<std::array<vec2, 4>> findCell(vec3 corner, vec3 column = {1, 0, 0}, vec3 row = {0, 0, -1}) const;
    vec2 down(vec3 place, float depth) const; // from there, in pixels
    bool shows(const Rect& pixels) const;

    const vec3 right, forward; // of the camera

private:
    glm::mat4 toPixels_;
    float unit_; // at distance 1
    vec2 screen_;
};

} // namespace engine
