// The inn from within.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIPanelInnMainScript : public Component
{
public:
    void RenewHeroSlotAtTime() {}
};

} // namespace quillhaven
