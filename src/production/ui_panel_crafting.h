// The workbench.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIPanelCrafting : public Component
{
public:
    void StartUIPanelCrafting() {}
};

} // namespace quillhaven
