/*
 * Plays camera shots from small tables and checks where the camera ends, how it gets there and how
 * long that takes. The rig follows one look object in the player's view and another during a shot,
 * and ActionCamManager switches between them. A test loads shots, starts one by its index and runs
 * frames until the manager's state says that it has ended. The last test checks that the
 * transition's grid covers the view.
 */
#include <gtest/gtest.h>

#include "engine/layout.h"
#include "engine/runtime.h"
#include "engine/text.h"
#include "town/scenes/action_cam.h"
#include "town/scenes/action_cam_manager.h"
#include "ui/camera_trans_grid.h"

namespace
{

using namespace quillhaven;

class Cameras : public testing::Test
{
protected:
    Cameras()
    {
        look.setPosition({10, 0, -39});
        look.setAngles({0, 315, 0});
        rig.field_look_object = look;
        rig.action_look_object = sceneLook;
        // A frame without time lets the rig put the camera in its place before a test reads it.
        game.frame(0);
    }

    // Each shot: index, kind, place, distance, height, yaw and its direction, offsets, speeds.
    void setShots(const std::string& rows) { ASSERT_TRUE(fieldActionAllData.loadText(rows)); }

    // Gives up after 1000 frames, so a state that never comes fails the caller's check instead of
    // hanging the test.
    int framesUntil(ACT_CAM_STATE state, double frame = 1. / 60)
    {
        int frames = 0;
        for (; shots->cur_act_cam_state != state && frames < 1000; ++frames)
            game.frame(frame);
        return frames;
    }

    static bool near(vec3 a, vec3 b) { return glm::distance(a, b) < 1e-3f; }

    Runtime game{{}};
    Object &look = world().create("look"), &sceneLook = world().create("scene's look");
    Object& eye = world().create("camera");
    // The comma adds the Camera to the object before the actionCam, and leaves the actionCam for
    // the reference.
    actionCam& rig = (eye.add<Camera>(), eye.add<actionCam>());
    Ref<ActionCamManager> shots = ActionCamManager::Instance();
};

TEST_F(Cameras, GlideOrJumpToAShotAndBack)
{
    // Two shots that differ in their kind alone: 1 glides and 0 jumps.
    setShots(R"([[1, 1, 3, 1, -41, 0.8, 25, 30, 1, 2, 1, 0.1, 0, 5, 0, 0.5, 0, 0.5],
                 [2, 0, 3, 1, -41, 0.8, 25, 30, 1, 2, 1, 0.1, 0, 5, 0, 0.5, 0, 0.5]])");
    const vec3 players = eye.worldPosition();
    // Distance and height are scaled by a factor, here 1.4: 40 * 1.4 = 56 back along the yaw of
    // 315 and 27.5 * 1.4 = 38.5 up.
    EXPECT_TRUE(near(players, vec3(10, 38.5f, -39) + 56 * std::sqrt(0.5f) * vec3(1, 0, -1)));

    shots->PlayActionCamera(3, false);
    EXPECT_TRUE(rig.field_cam_state) << "there is no such shot";

    for (const bool glides : {true, false})
    {
        shots->PlayActionCamera(glides ? 1 : 2, false);
        game.frame(1. / 60);
        EXPECT_EQ(shots->cur_act_cam_state == CAM_PLAY_END, !glides);
        EXPECT_FALSE(near(eye.worldPosition(), players));
        EXPECT_LT(framesUntil(CAM_PLAY_END), 60);
        EXPECT_EQ(sceneLook.position(), vec3(3, 1, -41));
        // The shot's factor is 0.8, so the camera stands 40 * 0.8 = 32 back along the yaw of 30,
        // and 25 * 0.8 = 20 above the place's height of 1.
        EXPECT_TRUE(near(eye.worldPosition(), vec3(3, 21, -41) - 32.f * vec3(0.5f, 0, std::sqrt(0.75f))));
        // The offsets 2 and 1 shift the middle of the view two units to the right, as seen at yaw
        // 30, and one unit up.
        const vec2 faced = eye.get<Camera>()->worldToScreen(vec3(3, 2, -41) + 2.f * vec3(std::sqrt(0.75f), 0, -0.5f));
        EXPECT_LT(glm::distance(faced, screenSize() / 2.f), 0.1f);

        shots->MoveToActiveFieldCamera(glides);
        EXPECT_LT(framesUntil(CAM_OFF), 60);
        EXPECT_TRUE(rig.field_cam_state);
        EXPECT_TRUE(near(eye.worldPosition(), players));
    }
}

TEST_F(Cameras, GoOnFromTheShotBeforeWhenTheyShall)
{
    setShots(R"([[1, 0, 3, 0, -41, 1, 25, 0, 1, 0, 0, 1, 0, 5, 0, 1, 0, 1],
                 [2, 1, 0, 0, -41, 1, 25, 0, 1, 0, 0, 0.1, 0, 5, 0, 1, 0, 1]])");
    for (const bool keeps : {true, false})
    {
        shots->PlayActionCamera(1, false);
        shots->PlayActionCamera(2, keeps);
        // Read before a frame has run, so this is where the second shot starts: at the first
        // shot's place, or at the player's if it doesn't keep on.
        EXPECT_EQ(sceneLook.position(), keeps ? vec3(3, 0, -41) : look.position());
    }
    shots->PlayActionCameraOne(1);
    shots->PlayActionCameraOne(2);
    EXPECT_EQ(sceneLook.position(), vec3(3, 0, -41));
}

TEST_F(Cameras, TurnTheWayTheyAreToldAndEndThere)
{
    const struct
    {
        float from, to, direction, after;
        int frames;
    } cases[] = {
        {350, 10, 1, 355, 4},  {10, 350, 1, 5, 4},    {350, 10, 2, 0, 2},  {90, 90, 1, 90, 1},
        {-45, 10, 1, -40, 11}, {10, 350, -1, 15, 68}, {90, 90, -1, 90, 1}, {720, 7, 1, 5, 2},
    };
    // A frame turns by 5 degrees times the direction's size. Direction 1 takes the shorter way:
    // 350, 355, 0, 5, 10 is four frames. With 2 it needs two, and -1 goes the long way, 340 / 5 =
    // 68. Equal angles end at once, without a full turn.
    for (const auto& [from, to, direction, after, frames] : cases)
    {
        SCOPED_TRACE(testing::Message() << from << " to " << to << ", direction " << direction);
        // Place, factor and height are those of the player's view, so the yaw alone decides how
        // many frames pass.
        setShots(formatText("[[1, 1, 10, 0, -39, 1.4, 27.5, {0}, {1}, 0, 0, 1, 0, 5, 0, 1, 0, 1]]", to, direction));
        look.setAngles({0, from, 0});
        shots->PlayActionCamera(1, false);
        game.frame(1. / 60);
        // Compared around the circle, since 360 and 0 are the same direction.
        EXPECT_NEAR(std::remainder(sceneLook.angles().y - after, 360), 0, 0.01f);
        EXPECT_EQ(1 + framesUntil(CAM_PLAY_END), frames);
        EXPECT_EQ(sceneLook.angles().y, to);
    }
}

TEST_F(Cameras, AreAsFastOnSlowMachines)
{
    setShots("[[1, 1, 50, 0, -39, 1.4, 40, 315, 1, 0, 0, 0.1, 0, 5, 0, 1, 0, 0.5]]");
    for (const int rate : {60, 30, 20})
    {
        shots->PlayActionCamera(1, false);
        for (int frame = 0; frame < rate / 10; ++frame)
            game.frame(1. / rate);
        // Each sixtieth of a second takes a tenth of the way that is left, whatever the frame
        // rate. A tenth of a second is six such steps, so 40 * 0.9^6 = 21.26 of the 40 units
        // remain.
        EXPECT_NEAR(sceneLook.position().x, 50 - 40 * std::pow(0.9f, 6), 0.01f) << rate;
        // Height moves evenly, by 0.5 in a sixtieth: 27.5 + 6 * 0.5 = 30.5.
        EXPECT_NEAR(rig.action_cam_height, 30.5f, 0.01f) << rate;
    }
}

TEST_F(Cameras, AreCoveredByTheirGrid)
{
    eye.get<Camera>()->orthographic = true;
    eye.setWorldAngles(vec3(0));
    // Otherwise the rig would move the camera away from the pose set here.
    rig.setEnabled(false);
    const auto grid = instantiate("Prefabs/CameraTransition/CameraTransGrid", eye)->get<CameraTransGrid>();
    grid->SetVertex();
    ASSERT_EQ(grid->vertices.size(), 17u * 17);
    const auto seen = [&](size_t vertex) {
        return eye.get<Camera>()->worldToViewport(grid->object().toWorld(grid->vertices[vertex]));
    };
    // Vertices run row by row: 0 and 288 are opposite corners, beyond the edges of the view, and
    // 144 = 8 * 17 + 8 is the middle.
    EXPECT_LT(std::max(seen(0).x, seen(0).y), 0);
    EXPECT_GT(std::min(seen(288).x, seen(288).y), 1);
    EXPECT_TRUE(near(seen(144), {0.5f, 0.5f, seen(144).z}));
}

} // namespace
