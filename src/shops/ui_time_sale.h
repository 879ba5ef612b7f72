// The banner of a package that is offered for a short while.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UITimeSale : public Component
{
public:
    bool gIsNoneType = true; // shows no sale

    void TypeSet(int /*package*/, int /*type*/, int /*state*/) {}
};

} // namespace quillhaven
