// What the player drags over the fields to sow or to harvest.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIProductDrag : public Component
{
public:
    void ProductDragDelete() {}
};

} // namespace quillhaven
