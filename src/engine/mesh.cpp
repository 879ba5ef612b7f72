/*
 * Projects each vertex to pixels and hands the canvas flat triangles. A triangle with a missing or
 * too near corner is left out whole, not cut.
 */
#include "engine/mesh.h"
#include "engine/json.h"

namespace engine
{

namespace
{

constexpr float nearest = 0.05f; // in front of a perspective camera: still nearer, places fly off the screen

} // namespace

void Mesh::draw(Brush& brush)
{
    const glm::mat4 toPixels = brush.worldToPixels * object().worldMatrix();
    const Color color = valueOr(material.colors, "_TintColor", {}) * Color{1, 1, 1, brush.alpha};
    std::vector<Vertex> seen;
    std::vector<bool> inFront;
    // Vertices that won't be drawn get an entry, too, so that the numbers in triangles still fit.
    // A division by a w of zero does no harm, as inFront is then false.
    for (size_t i = 0; i < vertices.size(); ++i)
    {
        const glm::vec4 at = toPixels * glm::vec4(vertices[i], 1);
        seen.push_back({vec2(at) / at.w, color, i < uvs.size() ? uvs[i] : vec2(0)});
        inFront.push_back(at.w > nearest);
    }

    std::vector<int> drawn;
    // A negative number turns into a huge size_t and fails the range test.
    const auto isSeen = [&](int vertex) { return size_t(vertex) < seen.size() && inFront[size_t(vertex)]; };
    // Corners left over are ignored: of 7 numbers, the last one.
    for (auto corner = triangles.begin(); triangles.end() - corner >= 3; corner += 3)
        if (std::all_of(corner, corner + 3, isSeen))
            drawn.insert(drawn.end(), corner, corner + 3);
    brush.canvas.triangles(valueOr(material.textures, "_MainTex", nullptr), seen, drawn);
}

const LayoutClasses meshClass{classOf<Mesh>};

void Mesh::describe(Class<Mesh> c)
{
    c.fields<&Mesh::vertices, &Mesh::uvs, &Mesh::triangles, &Mesh::material, &Mesh::queue>();
}

} // namespace engine
