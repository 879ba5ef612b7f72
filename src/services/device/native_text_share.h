// A button that invites friends to the game. Stands beside the Button in a layout.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class NativeTextShare : public Component
{
public:
    void ShareText();

    static void describe(Class<NativeTextShare>);

private:
    Sequence TakeSSAndShare();

    Running isProcessing;
};

} // namespace quillhaven
