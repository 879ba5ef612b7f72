// Who turns up in the town at night.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class NightActionCharScript : public Component
{
public:
    void CharTouch() {}
};

} // namespace quillhaven
