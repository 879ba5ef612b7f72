// The window of the guild's chat.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class UIChat : public Component
{
public:
    Ref<Object> chatMainUI;
    bool openState = false;

    void ChatUiSlide() { openState = !openState; }

    static void describe(Class<UIChat> c) { c.field<&UIChat::chatMainUI>(); }
};

} // namespace quillhaven
