/*
 * Moves a tween on by game time and writes the blended value to its object. on_update() spends the
 * passed time on the delay first and on playing after that; progress() turns the played time into
 * a share according to the repeat mode, way() applies direction and curve, and show() sets the
 * value. A tween that plays once disables itself at its end and then calls its list.
 */
#include "engine/ui/tween.h"

#include <cmath>

#include "engine/ui/panel.h"
#include "engine/world.h"

namespace engine
{

namespace
{

// Shows nothing itself: it fades what lies below a plain object, whatever comes there and whatever its own alpha is.
struct Fader : Drawable
{
    float alpha = 1;

    void draw(Brush&) override {}
    float ownAlpha() const override { return alpha; }
};

float& alphaOf(Object& object)
{
    if (const auto panel = object.get<Panel>())
        return panel->alpha;
    if (const auto widget = object.get<Widget>())
        return widget->color.a;
    const auto fader = object.get<Fader>();
    return fader ? fader->alpha : object.add<Fader>().alpha;
}

} // namespace

void Tween::play(bool reversed)
{
    // Mirrors the time so that the share stays where it is when the direction turns. With a
    // duration of 2 and 0.5 played, progress is 0.25; played_ becomes 1.5, and 1 - 0.75 gives 0.25
    // again.
    if (reversed != reversed_)
        played_ = (1 - progress()) * duration;
    reversed_ = reversed;
    setEnabled(true);
}

void Tween::resetToBeginning()
{
    waited_ = played_ = 0;
    seen_ = Time::game;
    show(way());
}

void Tween::replay()
{
    resetToBeginning();
    playForward();
}

void Tween::beginOnce(double seconds)
{
    duration = seconds;
    delay = 0;
    curve.clear();
    repeat = Repeat::Once;
    onFinish.clear();
    reversed_ = false;
    resetToBeginning();
    setEnabled(true);
}

double Tween::progress() const
{
    // Without a duration a tween counts as played through, which also avoids a division by zero.
    const double times = duration > 0 ? played_ / duration : 1;
    if (repeat == Repeat::Once)
        return std::min(times, 1.0);
    if (repeat == Repeat::Loop)
        return times - std::floor(times);
    // Up and down again: 1.25 durations give 1 - 0.25 = 0.75 on the way back.
    return 1 - std::abs(1 - std::fmod(times, 2));
}

float Tween::way() const
{
    const float share = float(reversed_ ? 1 - progress() : progress());
    return curve.empty() ? share : valueAt(curve, share);
}

void Tween::on_shown()
{
    // Time that went by before this moment is not played.
    seen_ = Time::game;
    if (waited_ >= delay)
        show(way()); // the next update may come after the next picture
}

void Tween::on_update()
{
    const double passed = Time::game - std::exchange(seen_, Time::game);
    // A frame can end the delay and start the way: with 0.25 left to wait and 0.5 passed, the
    // other 0.25 is played.
    const double waits = std::clamp(delay - waited_, 0.0, passed);
    waited_ += waits;
    played_ += passed - waits;
    if (waited_ < delay)
        return;
    show(way());
    if (!ended())
        return;
    // Disabled before the calls, so a function in the list can start the tween again and it stays
    // enabled.
    setEnabled(false);
    callAll(*this, onFinish);
}

PositionTween& PositionTween::begin(Object& object, double seconds, vec3 target, bool world)
{
    PositionTween& tween = of(object);
    // Must be set before lead(), which reads the starting value through value().
    tween.world = world;
    return tween.lead(seconds, target);
}

const LayoutClasses tweenClasses{classOf<AlphaTween>,  classOf<ColorTween>,    classOf<FillTween>,
                                 classOf<HeightTween>, classOf<PositionTween>, classOf<RotationTween>,
                                 classOf<ScaleTween>};

void Tween::describe(Class<Tween> c)
{
    c.fields<&Tween::duration, &Tween::delay, &Tween::curve, &Tween::repeat>();
}

void PositionTween::describe(Class<PositionTween> c)
{
    ValueTween::describe(c);
    c.field<&PositionTween::world>();
}

vec3 PositionTween::value() const
{
    return world ? object().worldPosition() : object().position();
}

void PositionTween::setValue(vec3 position)
{
    world ? object().setWorldPosition(position) : object().setPosition(position);
}

float AlphaTween::value() const
{
    return alphaOf(object());
}

void AlphaTween::setValue(float alpha)
{
    alphaOf(object()) = alpha;
}

} // namespace engine
