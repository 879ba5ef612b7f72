/*
 * Draws scenes with more than one camera and reads colours back, to check whose picture lies on
 * top and that a disabled camera can still take a picture of its own. The fixture lays a white
 * sprite beneath, which shows where nothing covers it.
 */
#include "engine/layers.h"
#include "engine/mesh.h"
#include "tests/engine/ui/screen.h"

namespace
{

using namespace engine;

class CameraTest : public Screen
{
protected:
    CameraTest()
    {
        add(R"({"name": "Below", "Panel": {"depth": 90}, "Sprite": {"spriteName": "white", "width": 900}})");
    }
};

TEST_F(CameraTest, ThePictureOfAHigherOneLiesOverTheOthers)
{
    constexpr int ownLayer = 20;
    Object& cover = world().create("cover");
    cover.layer = ownLayer;
    cover.setPosition({0, -1000, 0});
    Camera& camera = cover.add<Camera>();
    camera.orthographic = true;
    camera.depth = 10;
    Mesh& mesh = world().create("mesh", cover).add<Mesh>();
    const vec2 screen = screenSize();
    // Three corners of the screen, turned into the mesh's own space, make a triangle over one half
    // of it: (-40, 40) lies inside and (40, -40) beyond the diagonal.
    mesh.vertices = {mesh.object().toLocal(camera.screenToWorld({0, 0}, 1)),
                     mesh.object().toLocal(camera.screenToWorld({screen.x, 0}, 1)),
                     mesh.object().toLocal(camera.screenToWorld({0, screen.y}, 1))};
    mesh.triangles = {0, 1, 2};
    mesh.material.colors["_TintColor"] = {1, 0, 0};
    EXPECT_EQ(colorAt(-40, 40), "ff0000");
    EXPECT_EQ(colorAt(40, -40), "ffffff");
    camera.setEnabled(false);
    EXPECT_EQ(colorAt(-40, 40), "ffffff");
}

TEST_F(CameraTest, TheScreenshotsOwnDrawsWhatTheScreenDoesNotShow)
{
    const auto frame = add(R"({"name": "Frame", "layer": "Screenshot", "children": [
        {"name": "Camera", "Camera": {"orthographic": true, "enabled": false}},
        {"name": "Photo", "Sprite": {"spriteName": "white", "width": 900, "height": 300, "color": "00ff00"}}]})");
    const auto photo = game.picture(*frame->child("Camera")->get<Camera>());
    EXPECT_EQ(vec2(photo->width(), photo->height()), screenSize());
    EXPECT_EQ(photo->pixel(240, 135), (Color{0, 1, 0}));
    // Outside the sprite, which is 300 high, the photo stays transparent and takes no background
    // colour.
    EXPECT_EQ(photo->pixel(240, 10).a, 0);
    EXPECT_EQ(colorAt(0, 0), "ffffff");
}

} // namespace
