// The player sweeps over fields to sow or to harvest them. All that the finger passes between two places counts,
// however fast it was.
#pragma once

#include <optional>

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class FieldDragScript : public Component
{
public:
    void AddMoveTarget(vec2 pixel); // the finger has come here
    void ResetFieldDrag() { lastTarget.reset(); }

private:
    std::optional<vec2> lastTarget;
};

} // namespace quillhaven
