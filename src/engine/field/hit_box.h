// What can be touched in the town: a box around its object, switched on and off like any component. Its object's name
// tells what was hit, and the third parent whose it is.
#pragma once

#include "engine/field/cells.h"
#include "engine/field/gathered.h"

namespace engine
{

class HitBox : public Gathered<HitBox>
{
public:
    vec3 centre{0, 0.5f, 0}, size{1};

    std::optional<float> distanceAlong(const Ray&) const; // to where the ray enters it

    static void describe(Class<HitBox>);
};

struct Hit
{
    float distance = 0;
    vec3 point;
    Ref<Object> object;
    Ref<Object> owner;
};

std::vector<Hit> hitsAlong(const Ray&, float reach = 150); // nearest first

} // namespace engine
