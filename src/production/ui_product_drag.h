// What the player drags over the fields to sow or to harvest.
// The feature itself is still to come.
#pragma once

#include <memory>

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

struct FieldUnit;

class UIProductDrag : public Component
{
public:
    void ProductDragDelete() {}
    void ProductDragHideSet(const std::shared_ptr<FieldUnit>& /*touched*/) {}
    bool ProductCollectSetPos(const std::shared_ptr<FieldUnit>& /*touched*/) { return false; } // true: it is harvested
};

} // namespace quillhaven
