// A widget that asks for a touch beats as its ScaleTween says.
#pragma once

#include "core/game.h"
#include "engine/ui/tween.h"

namespace quillhaven
{

inline void Pulse(Object& widget, bool beats)
{
    const auto beat = widget.get<ScaleTween>();
    if (beat->enabled() == beats)
        return;
    beat->setEnabled(beats);
    if (beats)
        beat->replay();
    else
        widget.setScale(vec3(1));
}

} // namespace quillhaven
