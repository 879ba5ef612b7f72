// The player's wardrobe.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIPanelCharCustomize : public Component
{
public:
    void StartUIPanelCharCustomize() {}
};

} // namespace quillhaven
