// Routes over the sea, who follows them, and the limits of the camera.
#include <gtest/gtest.h>

#include "adventures/ocean/lc_walker.h"
#include "adventures/ocean/ocean_adventure_camera.h"
#include "engine/runtime.h"

namespace
{

using namespace quillhaven;

struct OceanRoutes : testing::Test
{
    OceanRoutes()
    {
        route.object().setPosition({100, 0, 0});
        route.gPoints = {{0, 0, 0}, {1, 0, 0}, {2, 0, 0}, {3, 0, 0}};
        ship.SetSpline(&route);
        ship.SetDuration(1);
    }

    void sail(double seconds)
    {
        Time::frame = seconds;
        ship.on_update();
    }

    float shipsPlace() const { return ship.object().position().x - 100; }

    Runtime game{{}};
    LCSpline& route = world().create("route", nullptr).add<LCSpline>();
    LCWalker& ship = world().create("ship", nullptr).add<LCWalker>();
};

TEST_F(OceanRoutes, GrowByCurvesThatJoin)
{
    route.on_start();
    const auto& line = route.object().get<LineRenderer>()->positions;
    EXPECT_EQ(line.size(), 10u);
    EXPECT_EQ(line.back(), vec3(3, 0, 0));
    route.AddCurve();
    EXPECT_EQ(route.gPoints.size(), 7u);
    EXPECT_EQ(route.CurveCount(), 2);
    for (const auto& [along, x] : {std::pair(-1.f, 100.f), {0.f, 100.f}, {0.5f, 103.f}, {1.f, 106.f}, {2.f, 106.f}})
        EXPECT_EQ(route.GetPoint(along), vec3(x, 0, 0)) << along;
    EXPECT_EQ(route.GetDirection(0.7f), vec3(1, 0, 0));
    route.gPoints.assign(4, vec3(5));
    EXPECT_EQ(route.GetDirection(0.5f), vec3(0));
}

TEST_F(OceanRoutes, ShipsEndTurnOrBeginAnew)
{
    struct Case
    {
        LCWalker::eLCWalkerType mode;
        std::vector<float> places; // after steps of 0.4 seconds
    };
    const Case cases[] = {{LCWalker::ONE_WAY_FOWARD, {1.2f, 2.4f, 3, 3}},
                          {LCWalker::ONE_WAY_BACKWARD, {1.8f, 0.6f, 0, 0}},
                          {LCWalker::PINGPONG, {1.2f, 2.4f, 3, 1.8f, 0.6f, 0, 1.2f}},
                          {LCWalker::LOOP, {1.2f, 2.4f, 3, 3, 1.2f}}};
    for (const auto& [mode, places] : cases)
    {
        ship.SetType(mode);
        for (size_t i = 0; i < places.size(); ++i)
        {
            sail(0.4);
            EXPECT_NEAR(shipsPlace(), places[i], 1e-4f) << mode << ", step " << i;
        }
    }
    ship.SetType(LCWalker::COUNT);
    EXPECT_EQ(ship.gWalkerType, LCWalker::LOOP);
}

TEST_F(OceanRoutes, ShipsFaceWhereTheySail)
{
    ship.SetType(LCWalker::ONE_WAY_BACKWARD);
    sail(0.5);
    EXPECT_NEAR(ship.object().worldAngles().y, 270, 0.01f);
    ship.gIsDurationTest = true;
    ship.gTestValue = 0.5f;
    sail(0.5);
    EXPECT_NEAR(ship.object().worldAngles().y, 90, 0.01f);
    EXPECT_NEAR(shipsPlace(), 1.5f, 1e-4f);
}

TEST_F(OceanRoutes, TheCameraStaysWithinItsLimits)
{
    Object& eye = world().create("eye", nullptr);
    eye.setPosition({5, 8, 0});
    eye.setAngles({30, 0, 0});
    eye.add<Camera>();
    auto& camera = eye.add<OceanAdventureCamera>();
    camera.gCameraLimit = {.left = -5, .right = 5, .back = -5, .front = 5, .bottom = 6, .top = 9};

    camera.Drag({-30, -30}); // to the right, where the map ends, and forwards
    EXPECT_EQ(eye.position().x, 5);
    EXPECT_NEAR(eye.position().z, 0.0707f, 1e-4f);
    camera.Drag({0, 0});
    EXPECT_NEAR(eye.position().z, 0.0707f, 1e-4f);

    camera.Zoom(10);
    EXPECT_NEAR(eye.position().y, 7.5f, 1e-4f);
    const float ahead = eye.position().z;
    camera.Zoom(1000);
    EXPECT_EQ(eye.position().y, 6);
    EXPECT_NEAR(eye.position().z - ahead, 1.5f * std::sqrt(3.f), 1e-3f) << "on the line of sight";
    camera.Zoom(-1000);
    EXPECT_EQ(eye.position().y, 9);
}

} // namespace
