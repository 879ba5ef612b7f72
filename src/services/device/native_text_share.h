// A button that invites friends to the game. Stands beside the Button in a layout.
#pragma once

#include "core/game.h"
#include "engine/ui/touch_events.h"

namespace quillhaven
{

class NativeTextShare : public Touchable
{
public:
    void ShareText();

    void on_click() override { ShareText(); }

private:
    Sequence TakeSSAndShare();

    Running isProcessing;
};

} // namespace quillhaven
