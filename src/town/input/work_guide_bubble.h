// Points to what the player could do next.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class WorkGuideBubble : public Component
{
public:
    void WorkBubbleEnd(bool) {}
};

} // namespace quillhaven
