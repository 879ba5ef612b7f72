#include <gtest/gtest.h>

#include "engine/sound.h"

#include <fstream>
#include <thread>

#include <SDL.h>

#include "engine/report.h"

namespace
{

using namespace engine;

constexpr double sampleTime = 1.0 / Mixer::rate;

std::shared_ptr<const Clip> clipOf(std::vector<float> samples, int rate = Mixer::rate)
{
    return Clip::fromSamples(samples, rate);
}

struct SoundTest : testing::Test
{
    Mixer mixer;
    AudioSource source{mixer};

    // What the left speaker plays next.
    std::vector<float> hear(size_t count)
    {
        mixer.update(0);
        std::vector<vec2> frames(count);
        mixer.mix(frames);
        std::vector<float> left;
        for (vec2 both : frames)
            left.push_back(both.x);
        return left;
    }
};

using Samples = std::vector<float>;

TEST_F(SoundTest, AddsItsSoundsUpAtTheirVolumes)
{
    source.clip = clipOf({0.5, 0.25, 0.5});
    source.play();
    source.playOnce(clipOf({1, 1}), 0.5);
    EXPECT_EQ(hear(4), (Samples{1, 0.75, 0.5, 0}));

    mixer.volume = 0.5;
    source.volume = 0.5;
    source.play();
    EXPECT_EQ(hear(1), (Samples{0.125}));
    source.mute = true;
    EXPECT_EQ(hear(1), (Samples{0}));
    source.mute = false;
    EXPECT_EQ(hear(1), (Samples{0.125})); // muted, it went on
}

TEST_F(SoundTest, PitchBendsAlsoWhatSoundsAlready)
{
    const auto steps = clipOf({0, 0.125, 0.25, 0.375, 0.5, 0.625, 0.75});
    source.playOnce(steps);
    source.pitch = 0.5; // set after the start, yet heard from the first sample on
    EXPECT_EQ(hear(4), (Samples{0, 0.0625, 0.125, 0.1875}));
    source.pitch = 2;
    EXPECT_EQ(hear(3), (Samples{0.25, 0.5, 0.75}));
}

TEST_F(SoundTest, PlaysAnyRateAsLongAsItLasts)
{
    source.playOnce(clipOf({0, 1}, Mixer::rate / 2));
    EXPECT_EQ(hear(3), (Samples{0, 0.5, 1}));
}

TEST_F(SoundTest, LoopsAndGoesOnAfterAPause)
{
    source.clip = clipOf({0.25, 0.5, 0.75});
    source.loop = true;
    source.play();
    EXPECT_EQ(hear(4), (Samples{0.25, 0.5, 0.75, 0.25}));

    source.pause();
    EXPECT_FALSE(source.playing());
    EXPECT_EQ(hear(2), (Samples{0, 0}));
    source.play();
    EXPECT_TRUE(source.playing());
    EXPECT_EQ(hear(1), (Samples{0.5}));

    source.play(); // not paused: from the beginning
    EXPECT_EQ(hear(1), (Samples{0.25}));
    source.stop();
    EXPECT_FALSE(source.playing());
    EXPECT_EQ(hear(1), (Samples{0}));
}

TEST_F(SoundTest, WithoutADeviceASoundLastsItsLength)
{
    source.playOnce(clipOf(Samples(100)));
    mixer.update(60 * sampleTime);
    EXPECT_TRUE(source.playing());
    mixer.update(60 * sampleTime);
    EXPECT_FALSE(source.playing());

    source.clip = clipOf(Samples(100));
    source.loop = true;
    source.play();
    mixer.update(1000 * sampleTime);
    EXPECT_TRUE(source.playing());
}

TEST_F(SoundTest, FadesEvenlyBetweenItsDistances)
{
    source.position = {3, 0, 4};
    EXPECT_EQ(source.loudnessAt({0, 0, 0}), 1); // without distances
    source.minDistance = 4;
    source.maxDistance = 8;
    EXPECT_EQ(source.loudnessAt({3, 0, 0}), 1);
    EXPECT_EQ(source.loudnessAt({0, 0, 0}), 0.75);
    EXPECT_EQ(source.loudnessAt({3, 0, 14}), 0);

    source.playOnce(clipOf({1}));
    EXPECT_EQ(hear(1), (Samples{0.75}));
}

TEST_F(SoundTest, NothingToPlayIsSilence)
{
    source.play();
    source.playOnce(clipOf({}));
    EXPECT_FALSE(source.playing());
    EXPECT_EQ(hear(1), (Samples{0}));
}

TEST_F(SoundTest, PlaysThroughTheDevice)
{
    SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
    mixer.open();
    source.playOnce(clipOf(Samples(Mixer::rate / 100)));
    for (int tries = 0; tries < 500 && source.playing(); tries++)
    {
        mixer.update(0); // no time passes but the device's own
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    EXPECT_FALSE(source.playing());
}

TEST(Clip, ReadsAFile)
{
    // Two channels with 8 bits, 8,000 frames a second.
    constexpr char wave[] =
        "RIFF\x28\0\0\0WAVEfmt \x10\0\0\0\1\0\2\0\x40\x1f\0\0\x80\x3e\0\0\2\0\x08\0data\4\0\0\0\xc0\x80\x80\x40";
    const std::string file = testing::TempDir() + "two_channels.wav";
    std::ofstream(file, std::ios::binary).write(wave, sizeof wave - 1);

    const auto clip = Clip::fromFile(file);
    ASSERT_TRUE(clip);
    EXPECT_EQ(clip->rate, 8000);
    EXPECT_EQ(clip->frames, (std::vector<vec2>{{0.5, 0}, {0, -0.5}}));
}

TEST(Clip, ReportsWhatIsNoSound)
{
    const std::string file = testing::TempDir() + "letter.ogg";
    std::ofstream(file) << "Dear mayor";
    takeReports();
    EXPECT_FALSE(Clip::fromFile(file));
    const auto reports = takeReports();
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_TRUE(reports[0].starts_with(file + ": expected a sound")) << reports[0];
}

} // namespace
