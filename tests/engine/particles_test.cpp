#include <gtest/gtest.h>

#include "engine/animation/particles.h"
#include "engine/field/town_light.h"
#include "engine/random.h"
#include "engine/runtime.h"

namespace
{

using namespace engine;

class ParticlesTest : public testing::Test
{
protected:
    // How many fly after each of so many frames of 0.5 s.
    std::vector<int> counts(int frames)
    {
        std::vector<int> all;
        for (int i = 0; i < frames; ++i)
        {
            game.frame(0.5);
            all.push_back(dust.count());
        }
        return all;
    }

    Runtime game{{.scenes = {}, .contentFolder = "tests/engine/content"}};
    Object& place = world().create("place", {}, false);
    Particles& dust = place.add<Particles>();
};

using Counts = std::vector<int>;

TEST_F(ParticlesTest, FlowForTheirDurationAndFlyToTheirEnd)
{
    dust.burst = 3;
    dust.rate = 4;
    place.setActive(true);
    EXPECT_EQ(dust.count(), 3);
    EXPECT_EQ(counts(5), (Counts{5, 4, 2, 0, 0}));
    EXPECT_FALSE(dust.playing());
    EXPECT_EQ(sequences().count(), 0u); // nothing is left to do
    dust.play();
    EXPECT_EQ(dust.count(), 3);
}

TEST_F(ParticlesTest, LoopUntilTheyAreStopped)
{
    dust.loop = true;
    dust.rate = 4;
    place.setActive(true);
    EXPECT_EQ(counts(6), (Counts{2, 4, 4, 4, 4, 4}));
    dust.stop();
    EXPECT_EQ(counts(1), (Counts{2}));
    dust.clear();
    EXPECT_FALSE(dust.playing());
    dust.play();
    counts(1);
    place.setActive(false);
    EXPECT_FALSE(dust.playing());
}

std::vector<uint8_t> pictureOfSparkles(uint64_t seed, float night = 0, bool isLit = false)
{
    seedRandom(seed);
    Runtime game{{.scenes = {}, .contentFolder = "content", .width = 160, .height = 90}};
    townLight().setNumber("g_DayPower", night);
    auto& camera = world().create("camera").add<Camera>();
    camera.orthographic = true;
    auto& sparkles = world().create("sparkles").add<Particles>();
    sparkles.spriteName = "star";
    sparkles.isLit = isLit;
    sparkles.rate = 40;
    sparkles.speed = {0, 0.3f, 0};
    sparkles.speedSpread = {1, 0.3f, 0};
    sparkles.startSize = sparkles.endSize = 0.3f;
    for (int i = 0; i < 5; ++i)
        game.frame(0.1);
    const auto picture = game.picture();
    const auto bytes = picture->bytes();
    return {bytes.begin(), bytes.end()};
}

TEST(Particles, LookTheSameAfterTheSameSeed)
{
    const auto picture = pictureOfSparkles(7);
    EXPECT_EQ(picture, pictureOfSparkles(7));
    EXPECT_NE(picture, pictureOfSparkles(8));
}

TEST(Particles, GlowAtNightUnlessTheTownLightsThem)
{
    const auto glowing = pictureOfSparkles(7);
    EXPECT_EQ(glowing, pictureOfSparkles(7, 1));
    EXPECT_EQ(glowing, pictureOfSparkles(7, 0, true));
    EXPECT_NE(glowing, pictureOfSparkles(7, 1, true));
}

} // namespace
