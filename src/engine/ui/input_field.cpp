#include "engine/ui/input_field.h"

#include "engine/text.h"

namespace engine
{

namespace
{

// Cuts no character in two.
std::string firstUnits(const std::string& text, size_t most)
{
    std::u16string units = toUtf16(text);
    if (units.size() <= most)
        return text;
    const bool splits = units[most] >= 0xDC00 && units[most] < 0xE000;
    units.resize(most - (splits ? 1 : 0));
    return toUtf8(units);
}

} // namespace

void InputField::setValue(const std::string& value)
{
    value_ = characterLimit > 0 ? firstUnits(value, size_t(characterLimit)) : value;
    if (std::exchange(telling_, true))
        return;
    callAll(*this, onChange);
    telling_ = false;
}

bool InputField::selected() const
{
    return touchEvents().selected == Ref(object());
}

void InputField::select(bool on)
{
    if (on)
        services().softKeyboard->setLook(keyboard);
    if (on != selected())
        touchEvents().selected = on ? &object() : nullptr;
}

void InputField::on_press(bool pressed)
{
    if (pressed)
        select();
}

void InputField::on_update()
{
    if (!selected())
        return;
    std::string text = value_;
    const auto enter = [&] {
        if (text != value_)
            setValue(text);
        text = value_;
    };
    for (const char key : input().typed())
        if (key == '\n')
        {
            enter();
            callAll(*this, onSubmit);
            text = value_;
        }
        else if (key == '\b')
            text = text.empty() ? text : firstUnits(text, textLength(text) - 1);
        else
            text += key;
    enter();
}

void InputField::on_late_update()
{
    if (label)
        label->text = value_.empty() ? hint : value_;
}

void InputField::describe(Class<InputField> c)
{
    c.field("value", &InputField::value_).field("hint", &InputField::hint);
    c.field("characterLimit", &InputField::characterLimit).field("label", &InputField::label);
}

} // namespace engine
