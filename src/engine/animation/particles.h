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

    bool isLit = false; // by the town's light: those that aren't glow at night

    double delay = 0;    // before the flow
    double duration = 1; // of the flow; a loop begins it anew
    bool loop = false;
    bool playsWhenShown = true;
    int burst = 0;       // so many when the flow begins
    float rate = 10;     // so many a second after that
    double lifetime = 1; // of each, in seconds

    // In the object's units. Each is drawn a start and a speed, by chance up to so far to either side; the latter fill
    // a ball, not a box.
    vec3 area{0, 0, 0};
    vec3 speed{0, 100, 0}, speedSpread{0, 0, 0}, gravity{0, 0, 0};
    float drag = 0;                     // the air's: after 1 / drag seconds a third of the speed is left
    float spin = 0;                     // turns a second at most, either way round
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
        float angle = 0, spin = 0; // radians, and those of a second
    };

    Sequence flow();
    void emit(int number);
    void dropEnded();
    bool flies(const Particle&) const;

    Running flow_;
    std::vector<Particle> flying_;
};

} // namespace engine
