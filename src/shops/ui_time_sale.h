// The offer of the hour, on the HUD.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UITimeSale : public Component
{
public:
    bool gIsNoneType = true; // there is no offer

    void TypeSet(int /*package*/, int /*type*/, int /*state*/) {}
};

} // namespace quillhaven
