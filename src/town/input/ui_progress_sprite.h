// The ring that fills while the player holds a touch.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIProgressSprite : public Component
{
public:
    bool workState = false;

    void Init() { workState = false; }
    void Off_Touch() { workState = false; }
};

} // namespace quillhaven
