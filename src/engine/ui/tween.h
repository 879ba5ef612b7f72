// Tweens lead one value of their object from one setting to another and then tell their list:
//
//     ScaleTween::begin(icon, 0.1, vec3(1.5)).onFinish = {callOf(this, &Star::Shrink)};
//
// Those that a layout describes are played again and again, with `replay`.
#pragma once

#include "engine/animation/keys.h"
#include "engine/ui/calls.h"
#include "engine/ui/sprite.h"

namespace engine
{

class Tween : public Component
{
public:
    enum class Repeat
    {
        Once,
        Loop,
        PingPong
    };

    double duration = 1, delay = 0;
    Keys<float> curve; // how far (0…1) at which share of the time (0…1); none: evenly
    Repeat repeat = Repeat::Once;
    Calls onFinish; // by then the tween has disabled itself

    // From where it stands.
    void playForward() { play(false); }
    void playReversed() { play(true); }
    void resetToBeginning(); // of the way that it plays
    void replay();           // forwards from the beginning

    void on_shown() override;
    void on_update() override;

    static void describe(Class<Tween>);

protected:
    virtual void show(float way) = 0; // 0: from, 1: to
    void beginOnce(double seconds);

private:
    void play(bool reversed);
    double progress() const; // 0…1 from the beginning
    float way() const;
    bool ended() const { return repeat == Repeat::Once && played_ >= duration; }

    double seen_ = 0;   // the game time up to which it has played
    double waited_ = 0; // of the delay
    double played_ = 0; // since the beginning
    bool reversed_ = false;
};

template <class Kind, class Value>
class ValueTween : public Tween
{
public:
    Value from{}, to{};

    // From the present value, once and evenly. One of this kind that runs gives way, with its list.
    static Kind& begin(Object& object, double seconds, Value target) { return of(object).lead(seconds, target); }

    void on_create() override
    {
        if (from == to && onFinish.empty())
            setEnabled(false); // a layout left it to the game to say where it leads
    }

    static void describe(Class<Kind> c)
    {
        c.template base<Tween>().field("from", &ValueTween::from).field("to", &ValueTween::to);
    }

protected:
    virtual Value value() const = 0;
    virtual void setValue(Value) = 0;

    static Kind& of(Object& object)
    {
        const auto present = object.get<Kind>();
        return present ? *present : object.add<Kind>();
    }

    Kind& lead(double seconds, Value target)
    {
        from = value();
        to = target;
        beginOnce(seconds);
        return static_cast<Kind&>(*this);
    }

private:
    void show(float way) override { setValue(blend(from, to, way)); }
};

class PositionTween : public ValueTween<PositionTween, vec3>
{
public:
    bool world = false; // as its parent sees it, or in the world

    static PositionTween& begin(Object&, double seconds, vec3 target, bool world = false);
    static void describe(Class<PositionTween>);

private:
    vec3 value() const override;
    void setValue(vec3) override;
};

template <class Kind, vec3 (Object::*get)() const, void (Object::*set)(vec3)>
class PoseTween : public ValueTween<Kind, vec3>
{
    vec3 value() const override { return (this->object().*get)(); }
    void setValue(vec3 value) override { (this->object().*set)(value); }
};

class RotationTween : public PoseTween<RotationTween, &Object::angles, &Object::setAngles>
{
};
class ScaleTween : public PoseTween<ScaleTween, &Object::scale, &Object::setScale>
{
};

// Of the panel, else the widget, else of everything below.
class AlphaTween : public ValueTween<AlphaTween, float>
{
    float value() const override;
    void setValue(float) override;
};

template <class Kind, class Owner, class Value, Value Owner::*field>
class FieldTween : public ValueTween<Kind, Value>
{
    Value value() const override
    {
        const auto owner = this->object().template get<Owner>();
        return owner ? (*owner).*field : Value();
    }
    void setValue(Value value) override
    {
        if (const auto owner = this->object().template get<Owner>())
            (*owner).*field = value;
    }
};

class ColorTween : public FieldTween<ColorTween, Widget, Color, &Widget::color>
{
};
class HeightTween : public FieldTween<HeightTween, Widget, int, &Widget::height>
{
};
class FillTween : public FieldTween<FillTween, PictureWidget, float, &PictureWidget::fillAmount>
{
};

} // namespace engine
