/*
 * Checks what moves things in the town view: a finger dragging the ground, a finger turning a
 * character, and a forced drift that runs off the map. Input goes either through the runtime's
 * simulated touch, one frame for each step, or straight into the handler, and the tests read the
 * resulting positions and angles.
 */
#include <gtest/gtest.h>

#include "core/state_manager.h"
#include "engine/camera.h"
#include "engine/field/hit_box.h"
#include "engine/runtime.h"
#include "town/editing/field_input_manager.h"
#include "town/editing/look_controls.h"

namespace
{

using namespace quillhaven;

struct LookControls : testing::Test
{
    Runtime game{{.contentFolder = "content"}};
};

TEST_F(LookControls, AFingerDragsTheGroundUnlessTheTownIsLocked)
{
    Object& eye = world().create("Eye"); // sees ten cells over the height of the screen
    eye.setPosition({20, 50, -20});
    eye.setAngles({90, 0, 0});
    Camera& camera = eye.add<Camera>();
    camera.main = camera.orthographic = true;
    camera.halfHeight = 5;
    Object& ground = world().create("Ground");
    ground.add<HitBox>().size = {200, 1, 200};
    LookObjectMove& hand = ground.add<LookObjectMove>();
    Object& look = world().create("Look");
    hand.lookObject = look;

    // Each step gets its own frame, so that press, move and release are seen one after the other.
    // The finger starts mid-screen, over the ground's hit box.
    const auto drag = [&](vec3 place, vec2 way) {
        look.setPosition(place);
        const vec2 from{640, 360};
        game.input.press(leftButton, from);
        game.frame(0.02);
        game.input.move(leftButton, from + way);
        game.frame(0.02);
        game.input.release(leftButton, from + way);
        game.frame(0.02);
        return look.position();
    };
    // 720 pixels show ten cells, so 72 pixels are one cell: x goes from 20 to 19 and z from -20 to
    // -18.
    EXPECT_LT(glm::distance(drag({20, 0, -20}, {72, 144}), vec3(19, 0, -18)), 0.01f);
    // Unbounded, this would end at -1.5, -52.5; the look point is held at 0, -51.
    EXPECT_LT(glm::distance(drag({0.5f, 0, -50.5f}, {144, -144}), vec3(0, 0, -51)), 0.01f);
    StateManager::Instance()->activeTouchScroll = false;
    EXPECT_EQ(drag({20, 0, -20}, {72, 144}), vec3(20, 0, -20));
}

TEST_F(LookControls, AFingerTurnsACharacter)
{
    Object& frame = world().create("Frame");
    ModelDrag& hand = world().create("Hand").add<ModelDrag>();
    hand.charFrameTR = frame;
    frame.setAngles({0, 10, 0});
    // One unit is one degree and the vertical part is ignored: 10 + 400 = 410, which wraps to 50.
    // Then 50 - 60 = -10 wraps to 350.
    hand.on_drag({400, 30});
    EXPECT_EQ(frame.angles(), vec3(0, 50, 0));
    hand.on_drag({-60, 0});
    EXPECT_EQ(frame.angles(), vec3(0, 350, 0));
}

TEST_F(LookControls, WhatDriftsOffTheMapCallsTheCameraToItsEdge)
{
    Object& thing = world().create("Thing");
    targetMoveScript& drift = thing.add<targetMoveScript>();
    thing.setPosition({79.99f, 0, -40});
    game.frame(0.02);
    drift.ForceMove({50, 0, 0}, {70, 0, -30}); // a cell a second
    // Half a second carries it from 79.99 past the edge at 80. The camera target stops at the
    // edge, while the thing goes to the second argument of ForceMove.
    game.frame(0.5);
    EXPECT_EQ(FieldInputManager::Instance()->target_pos, vec3(80, 0, -40));
    EXPECT_EQ(thing.position(), vec3(70, 0, -30));
    drift.ClearForce();
    game.frame(0.5);
    EXPECT_EQ(thing.position(), vec3(70, 0, -30));
}

} // namespace
