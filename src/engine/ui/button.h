// A button calls its list when it is clicked.
#pragma once

#include "engine/ui/touch_events.h"

namespace engine
{

class Button : public Component
{
public:
    std::string normalSprite; // shown when not pressed
    std::vector<std::function<void()>> onClick;

    void on_create() override;

    static void describe(Class<Button>);
};

// A call of a method by its name, as layouts and lists of calls use it. Does nothing once the component is gone.
std::function<void()> callOf(Ref<Component>, std::string method, Argument = {});

} // namespace engine
