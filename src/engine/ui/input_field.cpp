#include "engine/ui/input_field.h"

#include "engine/text.h"
#include "engine/world.h"

namespace engine
{

namespace
{
constexpr double blink = 1; // seconds
}

void InputField::setValue(const std::string& value)
{
    composed_ = 0;
    value_ = characterLimit > 0 ? firstCharacters(value, size_t(characterLimit)) : value;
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
    if (selected())
        return takeKeys();
    if (std::exchange(composed_, 0) > 0)
        input().endComposing();
}

void InputField::takeKeys()
{
    std::string text = value_;
    const auto enter = [&] {
        if (text != value_)
            setValue(text);
        text = value_;
    };
    const auto& composing = input().composing();
    if (composing)
        text.resize(text.size() - composed_);
    for (const char key : input().typed())
        if (key == '\n')
        {
            enter();
            callAll(*this, onSubmit);
            text = value_;
        }
        else if (key == '\b')
            text = withoutLastCharacter(text);
        else
            text += key;
    const size_t settled = text.size();
    text += composing.value_or("");
    enter();
    if (composing) // of which the limit or a handler may have left nothing
        composed_ = std::max(value_.size(), settled) - settled;
}

void InputField::on_late_update()
{
    if (!label)
        return;
    label->marks = false;
    label->isTyped = selected();
    label->hint = value_.empty() && !selected();
    label->caret = selected() && std::fmod(Time::clock, blink) < blink / 2;
    label->text = label->hint ? hint : value_;
}

const LayoutClasses inputFieldClass{classOf<InputField>};

void InputField::describe(Class<InputField> c)
{
    c.field("value", &InputField::value_);
    c.fields<&InputField::hint, &InputField::characterLimit, &InputField::label>();
}

} // namespace engine
