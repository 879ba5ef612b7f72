#include <gtest/gtest.h>

#include "engine/camera.h"
#include "engine/runtime.h"
#include "town/ground/backdrop.h"

namespace
{

using namespace quillhaven;

TEST(Backdrop, StaysBeforeTheCameraAndMovesByAsThePlayerLooksAround)
{
    Runtime game{{.contentFolder = "content"}};
    Object& eye = world().create("Eye");
    eye.add<Camera>().main = true;
    Object& backdrop = world().create("Backdrop");
    backdrop.add<LookCameraBG>();
    Object& look = world().create("Look");
    Object& scenery = world().create("Scenery", backdrop);
    ScrollBG& scroll = scenery.add<ScrollBG>();
    scroll.LookObject = look;
    scroll.Layer2 = world().create("Far", scenery);
    scroll.Layer3 = world().create("Near", scenery);

    eye.setPosition({5, 5, 5});
    eye.setAngles({0, 90, 0});
    for (const auto& [place, height] : {std::pair(vec3(0), 0.f), {{20, 0, -28}, 6}, {{40, 0, -40}, 12}})
    {
        look.setPosition(place);
        game.frame(0.02);
        EXPECT_LT(glm::distance(backdrop.worldPosition(), vec3(25, 5, 5)), 1e-4f);
        EXPECT_EQ(scenery.position().y, height);
        EXPECT_EQ(scroll.Layer2->position().x, -place.x / 8);
        EXPECT_FLOAT_EQ(scroll.Layer3->position().x, -place.x * 0.225f);
    }
}

} // namespace
