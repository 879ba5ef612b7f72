// Day and night over the town, and its weather.
#include <gtest/gtest.h>

#include "engine/runtime.h"
#include "town/ground/game_light_manager.h"

namespace
{

using namespace quillhaven;

struct Light : testing::Test
{
    // Advances in frames of a tenth of a second, since the light changes frame by frame. It may
    // overshoot by part of a frame.
    void pass(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 0.1)
            game.frame(0.1);
    }

    float night() const { return townLight().number("g_DayPower"); }

    Runtime game{{.contentFolder = "content"}};
    Ref<GameLightManager> light = GameLightManager::Instance();
};

TEST_F(Light, AfterALongDayComesAShortNight)
{
    pass(light->dayTime - 1);
    EXPECT_TRUE(light->GetLight());
    EXPECT_EQ(night(), 0);
    // Ends about 0.3 seconds after the day is over, while dusk is still under way.
    pass(1.3);
    EXPECT_EQ(light->field_light, LIGHT_SUN_TO_MOON);
    EXPECT_FALSE(light->GetLight());
    const float dusk = night();
    EXPECT_GT(dusk, 0);
    light->SetLight(true); // can't be turned back halfway
    pass(0.1);
    EXPECT_GT(night(), dusk);
    pass(light->nightTime / 2);
    EXPECT_EQ(light->field_light, LIGHT_MOON);
    EXPECT_EQ(townLight().number("g_LightPower"), 1);
    // Half a night had gone by already, so this reaches the next day.
    pass(light->nightTime);
    EXPECT_EQ(light->field_light, LIGHT_SUN);
    EXPECT_EQ(night(), 0);
}

TEST_F(Light, NightStaysInTheTown)
{
    game.frame(0.1);
    light->SetLight(false);
    pass(10);
    EXPECT_EQ(night(), 1);
    // The night value lives in townLight, outside the object, so destroying the manager has to set
    // it back.
    light->object().destroy();
    EXPECT_EQ(night(), 0);
}

TEST_F(Light, PulsesOverATouchedFogArea)
{
    const auto pulse = [] { return townLight().number("g_FogBoxPower"); };
    // The second round shows that a reset starts the pulse over at 0.9 from wherever it was.
    for (int times = 0; times < 2; ++times)
    {
        light->FogBoxReset();
        EXPECT_FLOAT_EQ(pulse(), 0.9f);
        pass(3.1);
        EXPECT_NEAR(pulse(), 0.5f, 0.01f);
    }
    // Without a reset the pulse goes on by itself and rises again from 0.5.
    pass(2);
    EXPECT_NEAR(pulse(), 0.57f, 0.01f);
}

} // namespace
