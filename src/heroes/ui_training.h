// The training of one hero.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UITraining : public Component
{
public:
    void JopChangeConfirm() {} // asks whether the hero shall change its job
};

} // namespace quillhaven
