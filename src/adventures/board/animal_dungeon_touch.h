// A part of an animal that can be touched while it is played with.
#pragma once

#include <functional>

#include "core/game.h"
#include "engine/ui/touch_events.h"

namespace quillhaven
{

class AnimalDungeonTouch : public Touchable
{
public:
    std::function<void(vec3 place)> touchCallback; // in the world

    void on_click() override
    {
        const vec2 touched = pixelToObject(touchEvents().current().at, object());
        if (touchCallback)
            touchCallback(object().toWorld({touched, 0}));
    }
};

} // namespace quillhaven
