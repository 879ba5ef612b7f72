#include "engine/mesh.h"

#include "tests/engine/ui/screen.h"

namespace
{

using namespace engine;

class MeshTest : public Screen
{
protected:
    // A square of 200 units, its lower half first.
    Mesh& addSquare(const std::string& fields = "")
    {
        Mesh& mesh = *add(R"({"name": "Square", "Mesh": {
                              "vertices": [[-100, -100, 0], [100, -100, 0], [100, 100, 0], [-100, 100, 0]],
                              "uvs": [[0, 1], [1, 1], [1, 0], [0, 0]], "triangles": [0, 1, 2, 0, 2, 3])" +
                          fields + "}}")
                          ->get<Mesh>();
        return mesh;
    }
};

TEST_F(MeshTest, ShowsItsTrianglesAsTheyAreNow)
{
    Mesh& mesh = addSquare(R"(, "material": {"colors": {"_TintColor": "ff0000"}})");
    EXPECT_EQ(colorAt(50, -50), "ff0000");
    EXPECT_EQ(colorAt(-50, 50), "ff0000");

    mesh.triangles = {0, 0, 0, 0, 2, 3, 1, 2, 9, -1, 2, 3, 0, 1}; // only the second is one
    EXPECT_EQ(colorAt(50, -50), "000000");
    EXPECT_EQ(colorAt(-50, 50), "ff0000");
    mesh.vertices[3] = {300, -100, 0};
    mesh.material.colors["_TintColor"] = {0, 0, 1};
    EXPECT_EQ(colorAt(-50, 50), "000000");
    EXPECT_EQ(colorAt(100, -50), "0000ff");
}

TEST_F(MeshTest, IsTexturedAndLiesInItsOwnQueue)
{
    add(R"({"name": "Cover", "Panel": {"depth": 7},
            "children": [{"name": "White", "Sprite": {"spriteName": "white", "width": 500, "height": 500}}]})");
    Mesh& mesh = addSquare();
    const auto texture = std::make_shared<Texture>(32, 1);
    for (int x = 0; x < 32; ++x)
        texture->setPixel(x, 0, x < 16 ? Color{1, 0, 0} : Color{0, 0, 1});
    mesh.material.textures["_MainTex"] = texture;
    mesh.queue = 2999;
    EXPECT_EQ(colorAt(-90, 0), "ffffff");
    mesh.queue = 3001;
    EXPECT_EQ(colorAt(-90, 20), "ff0000");
    EXPECT_EQ(colorAt(90, 20), "0000ff");
}

TEST_F(MeshTest, InTheWorldNothingBehindTheCameraIsDrawn)
{
    Object& eye = world().create("eye");
    eye.add<Camera>();
    Mesh& mesh = world().create("mesh").add<Mesh>();
    mesh.vertices = {{-1, -1, 10}, {1, -1, 10}, {0, 1, 10}, {0, 0, -10}};
    mesh.triangles = {0, 1, 2};
    EXPECT_EQ(colorAt(0, 0), "ffffff");
    mesh.triangles = {0, 1, 3};
    EXPECT_EQ(colorAt(0, 0), "000000");
}

} // namespace
