// The player sweeps over fields to sow or to harvest them. Every cell between two places of the finger counts, however
// fast it was.
#pragma once

#include <optional>

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class FieldDragScript : public Component
{
public:
    void AddMoveTarget(vec3 target); // on the ground: the finger has come here
    void ResetFieldDrag() { lastTarget.reset(); }

private:
    void ComputeRayDrag(vec3 from, vec3 to);

    std::optional<vec3> lastTarget;
};

} // namespace quillhaven
