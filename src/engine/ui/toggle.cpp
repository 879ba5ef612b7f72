/*
 * Flips a switch on a click and turns off the others of its group. Requests pass through
 * setValue(), which may turn them down; change() then does the work and calls itself for the
 * others, because setValue() would refuse to turn off a grouped one.
 */
#include "engine/ui/toggle.h"

#include "engine/ui/above.h"

namespace engine
{

void Toggle::on_create()
{
    Touchable::on_create();
    showValue();
}

void Toggle::on_click()
{
    setValue(!value_);
}

void Toggle::setValue(bool value)
{
    if (value == value_ || (group && !value))
        return;
    change(value);
}

void Toggle::change(bool value)
{
    // Written before the others go off: their handlers run within this call, and must find the new
    // value here.
    value_ = value;
    showValue();
    if (group && value)
        for (const auto& other : screenOf(object())->getBelow<Toggle>(true))
            if (other && other != Ref(this) && other->group == group && other->value_)
                other->change(false);
    // A handler of the others may have turned another one on.
    if (value_ == value)
        callAll(*this, onChange);
}

void Toggle::showValue()
{
    if (activeSprite)
        activeSprite->color.a = value_ ? 1 : 0;
}

const LayoutClasses toggleClass{classOf<Toggle>};

void Toggle::describe(Class<Toggle> c)
{
    c.field("value", &Toggle::value_);
    c.fields<&Toggle::group, &Toggle::activeSprite>();
}

} // namespace engine
