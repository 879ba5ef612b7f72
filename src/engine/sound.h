// Sounds, and the sources that play them. A device asks the mixer for sound in a thread of its own; without a device
// the game is silent, and every sound still lasts as long as it would be heard.
#pragma once

#include <limits>
#include <memory>
#include <mutex>
#include <span>
#include <string>
#include <vector>

#include "engine/vectors.h"

namespace engine
{

struct Clip
{
    std::vector<vec2> frames; // left and right
    int rate = 0;             // frames in a second

    // None, with a report, when the file can't be read as a sound.
    static std::shared_ptr<const Clip> fromFile(const std::string& file);
    // Samples from -1 to 1. Of several channels, interleaved, the first two are heard.
    static std::shared_ptr<const Clip> fromSamples(std::span<const float> samples, int rate, int channels = 1);
};

class AudioSource;

class Mixer
{
public:
    static constexpr int rate = 48000;

    float volume = 1; // of the whole game
    vec3 listener{0, 0, 0};

    Mixer() = default;
    Mixer(const Mixer&) = delete;
    ~Mixer();

    void open();                   // the machine's speakers, if it has any
    void update(double seconds);   // once a frame, with the real time since the last one
    void mix(std::span<vec2> out); // the next frames of sound

private:
    friend AudioSource;

    struct Voice
    {
        const AudioSource* source;
        std::shared_ptr<const Clip> clip;
        float scale = 1;
        bool overlay = false;
        double position = 0; // in the clip's frames

        // Taken from the source once a frame. Until then a new voice waits, so that it never starts at an old pitch.
        float gain = 0;
        double step = 0;
        bool loop = false;

        bool lasts() const { return loop || position < clip->frames.size(); }
        void follow(const Mixer&);
        void advance(double frames);
        vec2 sample() const;
    };

    std::mutex mutex_; // guards the voices
    std::vector<Voice> voices_;
    uint32_t device_ = 0;
};

// Plays one clip, and any number of others once over it. What is changed here bends whatever sounds, from the next
// frame on. Without distances a source is heard alike everywhere.
class AudioSource
{
public:
    std::shared_ptr<const Clip> clip;
    bool loop = false;
    bool mute = false;
    float volume = 1;
    float pitch = 1;

    vec3 position{0, 0, 0};
    float minDistance = std::numeric_limits<float>::infinity(); // heard in full up to here
    float maxDistance = std::numeric_limits<float>::infinity(); // silent from here on

    explicit AudioSource(Mixer& mixer) : mixer_(mixer) {}
    AudioSource(const AudioSource&) = delete;
    ~AudioSource() { stop(); }

    void play(); // from the beginning, or on from where it was paused
    void playOnce(std::shared_ptr<const Clip>, float scale = 1);
    void pause(); // all that sounds on it
    void stop();
    bool playing() const;

    float loudnessAt(vec3 listener) const; // what the distance leaves, from 0 to 1

private:
    friend Mixer;

    void start(std::shared_ptr<const Clip>, float scale, bool overlay);

    Mixer& mixer_;
    bool paused_ = false;
};

Mixer& mixer();

} // namespace engine
