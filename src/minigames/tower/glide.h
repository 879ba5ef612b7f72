#pragma once

#include "core/game.h"
#include "engine/world.h"

namespace quillhaven
{

// Evenly to a place of its parent. It stops with the sequence that waits for it, which a tween wouldn't.
inline Sequence Glide(Ref<Object> thing, vec3 target, double length)
{
    const vec3 from = thing->position();
    for (double time = 0; time < length; time += Time::frame)
    {
        thing->setPosition(glm::mix(from, target, float(time / length)));
        co_await nextFrame();
    }
    thing->setPosition(target);
}

} // namespace quillhaven
