// Triangles between places around the object, which code may replace at any time. In the UI or in the world.
#pragma once

#include "engine/drawable.h"
#include "engine/material.h"

namespace engine
{

// Material: "_MainTex" is its texture, multiplied with "_TintColor".
class Mesh : public Drawable
{
public:
    std::vector<vec3> vertices;
    std::vector<vec2> uvs;      // places in the texture (0…1, y down), for each vertex
    std::vector<int> triangles; // three vertices each; one that names a missing vertex is not drawn
    Material material;

    void draw(Brush&) override;

    static void describe(Class<Mesh>);
};

} // namespace engine
