#include "engine/ui/button.h"

namespace engine
{

void Button::on_create()
{
    listenTo(object()).onClick.push_back([this](Object&) {
        const auto calls = onClick; // a call may change the list or end the button
        for (const auto& call : calls)
            if (enabled())
                call();
    });
}

void Button::describe(Class<Button> c)
{
    c.field("normalSprite", &Button::normalSprite);
}

std::function<void()> callOf(Ref<Component> component, std::string method, Argument argument)
{
    return [component, method = std::move(method), argument = std::move(argument)] {
        if (component)
            component->object().call(method, argument);
    };
}

} // namespace engine
