// A message that runs across the screen and rests in its middle for a moment. While one does, there is no other.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"

namespace quillhaven
{

class MovingMessage : public Component
{
public:
    void Say(const std::string& text);

    void on_hidden() override { object().setActive(false); } // it doesn't come back with its screen

    static void describe(Class<MovingMessage>);

private:
    Sequence Run();

    Ref<Label> moveMsgLabel;
};

} // namespace quillhaven
