/*
 * Keeps the object's Sprite in step with the button: whatever changes its state ends in showState,
 * which picks picture and shade anew, and a click runs the onClick list.
 */
#include "engine/ui/button.h"

#include "engine/ui/sprite.h"

namespace engine
{

void Button::setEnabled(bool enabled)
{
    Touchable::setEnabled(enabled);
    showState();
}

void Button::on_create()
{
    Touchable::on_create();
    showState();
}

void Button::on_press(bool pressed)
{
    pressed_ = pressed;
    showState();
}

void Button::on_click()
{
    callAll(*this, onClick);
}

void Button::setNormalSprite(std::string name)
{
    normalSprite_ = std::move(name);
    showState();
}

void Button::showState()
{
    const auto sprite = object().get<Sprite>();
    if (!sprite)
        return;
    // Without a pressed picture the normal one stays; without either, the sprite keeps its own.
    const std::string& name = pressed_ && !pressedSprite_.empty() ? pressedSprite_ : normalSprite_;
    if (!name.empty())
        sprite->spriteName = name;
    // Disabled goes before pressed.
    sprite->shade = !enabled() ? 1.6f : pressed_ ? 0.8f : 1;
}

const LayoutClasses buttonClass{classOf<Button>};

void Button::describe(Class<Button> c)
{
    c.field("normalSprite", &Button::normalSprite_).field("pressedSprite", &Button::pressedSprite_);
    c.field<&Button::onClick>();
}

} // namespace engine
