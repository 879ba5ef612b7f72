#include <gtest/gtest.h>

#include "town/scenes/town_camera.h"

#include "core/state_manager.h"
#include "game/start_game.h"
#include "town/editing/field_input_manager.h"
#include "town/scenes/action_cam.h"

namespace
{

using namespace quillhaven;

class TownCamera : public testing::Test
{
protected:
    TownCamera()
    {
        startGame();
        for (int i = 0; i < 3; ++i)
            game.frame(0.02); // until the screen is measured
        castle = world().create("Castle");
        castle->setPosition({10, 3, -20});
        camera = world().create("Camera").add<actionCam>();
        town->lookObject = look = world().create("LookObject");
        town->obj_move_flag = true;
        for (const Ref<Object>& thing : {castle, look, Ref<Object>(camera->object())})
            thing->survive(); // the logo, which ends
    }

    void arrive()
    {
        for (int i = 0; i < 15; ++i)
            game.frame(0.02);
    }

    Runtime game{gameSettings()};
    Ref<Object> castle, look;
    Ref<actionCam> camera;
    Ref<FieldInputManager> town = FieldInputManager::Instance();
    Ref<StateManager> state = StateManager::Instance();
};

TEST_F(TownCamera, GoesWhereItIsSent)
{
    const vec3 place{10, 3, -20};
    const struct
    {
        const char* name;
        std::function<void()> move;
        vec3 target;
        float zoom = 1.4f, speed = 40;
        bool stillMovesUnit = false;
    } cases[] = {
        {"target", [&] { FieldCamMoveToTarget(castle, true, 0.7f); }, {10, 0, -20}, 0.7f, 40, true},
        {"position", [&] { FieldCamMoveToPosition(place, true, 0.7f); }, {10, 0, -20}, 0.7f},
        {"farm", [&] { FieldCamFarmMoveToPosition(place, false, 0.7f, -3); }, {10, 0, -20}, 1.4f, -3},
        {"castle", [&] { FieldCamMoveToUpgradeTarget(castle, FIELD_CASTLE, true, 0.9f); }, {12.04f, 0, -17.48f}, 0.9f},
        {"inn", [&] { FieldCamMoveToUpgradeTarget(castle, FIELD_INN, false, 0); }, {12.6f, 0, -20.4f}},
        {"shop", [&] { FieldCamMoveToElephantShopTarget(castle, FIELD_NONE, true, 1); }, {9.5f, 0, -18.1f}, 1},
        {"shop, fast",
         [&] { FieldCamMoveSpeedToElephantShopTargetPos(place, FIELD_NONE, 60); },
         {9.5f, 0, -18.1f},
         1.4f,
         60},
    };
    for (const auto& [name, move, target, zoom, speed, stillMovesUnit] : cases)
    {
        SCOPED_TRACE(name);
        town->obj_move_flag = true;
        town->scroll_speed = 40;
        camera->cam_dist = camera->cam_dist_target = 1.4f;
        move();
        EXPECT_EQ(town->camMode, e_CameraMode::MOVE_TO_TARGET);
        EXPECT_LT(glm::distance(town->target_pos, target), 0.001f);
        EXPECT_EQ(town->scroll_speed, speed);
        EXPECT_EQ(town->obj_move_flag, stillMovesUnit);
        EXPECT_TRUE(state->activeInputHoldState());

        arrive(); // and the town can be touched again
        EXPECT_FALSE(state->activeInputHoldState());
        EXPECT_EQ(camera->cam_dist, zoom);
    }
}

TEST_F(TownCamera, StaysWithoutSomethingToGoTo)
{
    FieldCamMoveToTarget({}, true, 0.7f);
    FieldCamMoveToUpgradeTarget({}, FIELD_LAB, true, 0.7f);
    FieldCamMoveToElephantShopTarget({}, FIELD_NONE, true, 0.7f);
    FieldCamMoveToProductTarget({}, true, 0.7f);
    FieldCamScrollSpeed(-1);
    FieldCamZoomSpeed(-1);
    EXPECT_EQ(town->camMode, e_CameraMode::NONE);
    EXPECT_FALSE(state->activeInputHoldState());
    EXPECT_EQ(camera->cam_dist, 1.4f);
    EXPECT_EQ(town->scroll_speed, 40);
    EXPECT_EQ(town->zoom_speed, 4);
}

TEST_F(TownCamera, StandsAtOnceOrOnlyZooms)
{
    FieldCamSetPosition(*castle);
    EXPECT_EQ(look->worldPosition(), vec3(10, 0, -20));
    FieldCamMoveToProductTarget(castle, true, 0.7f);
    EXPECT_EQ(town->camMode, e_CameraMode::NONE);
    arrive();
    EXPECT_EQ(camera->cam_dist, 0.7f);
    EXPECT_FALSE(state->activeInputHoldState());
}

} // namespace
