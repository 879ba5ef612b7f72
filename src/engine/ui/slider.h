// A bar that is filled from 0 to 1. With a touch area it follows the finger; without one it only shows progress.
#pragma once

#include "engine/ui/calls.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch_events.h"

namespace engine
{

// For its value; nothing of nothing is 0.
inline float shareOf(int64_t part, int64_t whole)
{
    return whole > 0 ? float(double(part) / double(whole)) : 0;
}

class Slider : public Touchable
{
public:
    Ref<Sprite> bar;
    Calls onChange; // also when it is set by code; what they set themselves starts no further calls

    float value() const { return value_; }
    void setValue(float);

    void on_create() override { showValue(); }
    void on_press(bool) override;
    void on_drag(vec2) override { followFinger(); }

    static void describe(Class<Slider>);

private:
    void followFinger();
    void showValue();

    float value_ = 0;
    bool telling_ = false;
};

} // namespace engine
