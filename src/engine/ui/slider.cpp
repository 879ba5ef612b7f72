/*
 * Holds a value from 0 to 1, set by code or by the finger's place along the bar, and shows it as
 * the bar's fill before the handlers hear of it.
 */
#include "engine/ui/slider.h"

namespace engine
{

void Slider::on_press(bool pressed)
{
    if (pressed)
        followFinger();
}

void Slider::followFinger()
{
    if (!bar)
        return;
    const Rect whole = bar->localRect();
    // With a bar from -100 to 100, a finger at 50 gives (50 + 100) / 200 = 0.75; beyond the ends,
    // setValue() clamps.
    setValue((pixelToObject(touchEvents().current().at, bar->object()).x - whole.low.x) / whole.size().x);
}

void Slider::setValue(float value)
{
    value = value > 0 ? std::min(value, 1.f) : 0; // 0 also for what is no number
    if (value == value_)
        return;
    value_ = value;
    showValue();
    if (std::exchange(telling_, true))
        return;
    callAll(*this, onChange);
    telling_ = false;
}

void Slider::showValue()
{
    if (bar)
        bar->fillAmount = value_;
}

const LayoutClasses sliderClass{classOf<Slider>};

void Slider::describe(Class<Slider> c)
{
    c.field("value", &Slider::value_);
    c.field<&Slider::bar>();
}

} // namespace engine
