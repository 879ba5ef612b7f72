/*
 * Mixes the sounds of all sources into stereo frames. A source puts voices into the mixer's list;
 * update() copies gain, step and loop from the source into each voice once a frame, and mix(),
 * which the device calls in its own thread, uses only those copies and the clip. So the fields of
 * a source may change without the lock. When there is no device, update() moves the voices on
 * instead.
 */
#include "engine/sound.h"

#include <SDL.h>
#include <algorithm>
#include <cmath>
#include <sndfile.hh>
#include <utility>

#include "engine/report.h"

namespace engine
{

std::shared_ptr<const Clip> Clip::fromFile(const std::string& file)
{
    SndfileHandle sound(file);
    if (!sound.rawHandle())
    {
        report(file, ": expected a sound: ", sound.strError());
        return {};
    }
    // Read to the end rather than for the length that the file claims to have.
    std::vector<float> samples, block(4096 * sound.channels());
    // The last read may fill only a part of the block, so only count samples are taken.
    while (const auto count = sound.read(block.data(), block.size()))
        samples.insert(samples.end(), block.begin(), block.begin() + count);
    return fromSamples(samples, sound.samplerate(), sound.channels());
}

// A mono sample goes to both ears. An incomplete last frame is dropped: five samples in two
// channels make two frames.
std::shared_ptr<const Clip> Clip::fromSamples(std::span<const float> samples, int rate, int channels)
{
    auto clip = std::make_shared<Clip>();
    clip->rate = rate;
    clip->frames.reserve(samples.size() / channels);
    for (size_t i = 0; i + channels <= samples.size(); i += channels)
        clip->frames.emplace_back(samples[i], samples[i + (channels > 1)]);
    return clip;
}

Mixer::~Mixer()
{
    if (!device_)
        return;
    // Ends the callbacks, which use this mixer, before its members go.
    SDL_CloseAudioDevice(device_);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void Mixer::open()
{
    SDL_AudioSpec wanted{};
    wanted.freq = rate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 1024;
    wanted.userdata = this;
    wanted.callback = [](void* mixer, Uint8* bytes, int size) {
        // SDL counts in bytes: 1024 frames of two floats come as 8192.
        static_cast<Mixer*>(mixer)->mix({reinterpret_cast<vec2*>(bytes), size / sizeof(vec2)});
    };

    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0)
        device_ = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (device_)
        SDL_PauseAudioDevice(device_, 0);
}

void Mixer::update(double seconds)
{
    std::lock_guard lock(mutex_);
    // Ended voices go before follow(): if their source has turned its loop on meanwhile, they
    // would last again with a position past the clip's end, where sample() can't read.
    std::erase_if(voices_, [](const Voice& voice) { return !voice.lasts(); });
    for (Voice& voice : voices_)
    {
        voice.follow(*this);
        if (!device_)
            voice.advance(seconds * rate);
    }
}

void Mixer::mix(std::span<vec2> out)
{
    std::ranges::fill(out, vec2(0));
    std::lock_guard lock(mutex_);
    for (Voice& voice : voices_)
        for (auto frame = out.begin(); frame != out.end() && voice.lasts(); ++frame)
        {
            *frame += voice.gain * voice.sample();
            voice.advance(1);
        }
}

void Mixer::Voice::follow(const Mixer& mixer)
{
    const bool silent = source->mute || source->paused_;
    gain = silent ? 0 : mixer.volume * source->volume * scale * source->loudnessAt(mixer.listener);
    // A clip of 44100 frames a second at pitch 1 moves 0.91875 frames for each of the mixer's. A
    // paused voice keeps its place, while a muted one runs on unheard.
    step = source->paused_ ? 0 : std::max(0.0f, source->pitch) * clip->rate / rate;
    loop = source->loop && !overlay;
}

void Mixer::Voice::advance(double frames)
{
    position += frames * step;
    if (loop && position >= clip->frames.size())
        position = std::fmod(position, clip->frames.size());
}

vec2 Mixer::Voice::sample() const
{
    const auto& frames = clip->frames;
    const auto index = size_t(position);
    // Position 2.25 gives three quarters of frame 2 and one of frame 3. The last frame blends into
    // the first.
    return glm::mix(frames[index], frames[(index + 1) % frames.size()], float(position - index));
}

// Resumes only while its own voice still has the present clip; otherwise that voice starts anew.
// Overlays are left alone, and go on as well once paused_ is cleared.
void AudioSource::play()
{
    std::lock_guard lock(mixer_.mutex_);
    const auto own = [this](const Mixer::Voice& voice) { return voice.source == this && !voice.overlay; };
    const auto waits = [&](const Mixer::Voice& voice) { return own(voice) && voice.clip == clip && voice.lasts(); };
    if (std::exchange(paused_, false) && std::ranges::any_of(mixer_.voices_, waits))
        return;
    std::erase_if(mixer_.voices_, own);
    start(clip, 1, false);
}

void AudioSource::playOnce(std::shared_ptr<const Clip> once, float scale)
{
    std::lock_guard lock(mixer_.mutex_);
    start(std::move(once), scale, true);
}

// Callers hold the mutex, which can't be taken twice. An empty clip gets no voice, since sample()
// divides by its length.
void AudioSource::start(std::shared_ptr<const Clip> sound, float scale, bool overlay)
{
    if (sound && !sound->frames.empty())
        mixer_.voices_.push_back({this, std::move(sound), scale, overlay});
}

void AudioSource::pause()
{
    paused_ = true;
}

// The destructor relies on this, as voices hold a plain pointer to their source.
void AudioSource::stop()
{
    std::lock_guard lock(mixer_.mutex_);
    std::erase_if(mixer_.voices_, [this](const Mixer::Voice& voice) { return voice.source == this; });
    paused_ = false;
}

bool AudioSource::playing() const
{
    std::lock_guard lock(mixer_.mutex_);
    const auto sounds = [this](const Mixer::Voice& voice) { return voice.source == this && voice.lasts(); };
    return !paused_ && std::ranges::any_of(mixer_.voices_, sounds);
}

float AudioSource::loudnessAt(vec3 listener) const
{
    const float distance = glm::distance(position, listener);
    if (distance <= minDistance)
        return 1;
    if (distance >= maxDistance)
        return 0;
    // Between 2 and 10, a distance of 4 leaves 0.75. The checks above keep infinite or equal
    // distances away from this division.
    return (maxDistance - distance) / (maxDistance - minDistance);
}

} // namespace engine
