// Many small pictures that fly from one place: sparkles, dust, smoke.
#pragma once

#include "engine/drawable.h"

namespace engine
{

class Particles : public Drawable
{
public:
    std::string atlas, spriteName;
    Color startColor; // each fades in the second half of its life

    double duration = 1; // of the flow; a loop begins it anew
    bool loop = false;
    bool playsWhenShown = true;
    int burst = 0;       // so many when the flow begins
    float rate = 10;     // so many a second after that
    double lifetime = 1; // of each, in seconds

    // In the object's units. Each is drawn a start and a speed, by chance up to so far to either side.
    vec3 area{0, 0, 0};
    vec3 speed{0, 100, 0}, speedSpread{0, 0, 0}, gravity{0, 0, 0};
    float startSize = 40, endSize = 40; // its height

    void play();
    void stop() { flow_.stop(); } // those that fly go on to their end
    void clear() { flying_.clear(); }
    bool playing() const { return flow_.lasts() || count() > 0; }
    int count() const; // of those that fly

    void on_shown() override;
    void on_hidden() override { clear(); }
    void draw(Brush&) override;

    static void describe(Class<Particles>);

private:
    struct Particle
    {
        double born;
        vec3 start, speed;
    };

    Sequence flow();
    void emit(int number);
    void dropEnded();
    bool flies(const Particle&) const;

    Running flow_;
    std::vector<Particle> flying_;
};

} // namespace engine
