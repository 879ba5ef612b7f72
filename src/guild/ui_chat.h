// The window of the guild's chat.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIChat : public Component
{
public:
    bool openState = false;

    void ChatUiSlide() { openState = !openState; }
};

} // namespace quillhaven
