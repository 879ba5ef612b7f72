// Letters as keys, for whoever plays with them. While a text is written they belong to it.
#pragma once

#include "engine/ui/input_field.h"
#include "engine/ui/touch_events.h"

namespace engine
{

inline bool isWriting()
{
    const Ref<Object>& selected = touchEvents().selected;
    return selected && selected->get<InputField>();
}

inline bool keyPressed(char letter) // in this frame
{
    return input().letterPressed(letter) && !isWriting();
}

inline bool keyReleased(char letter)
{
    return input().letterReleased(letter) && !isWriting();
}

} // namespace engine
