// The house of the mini-games.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIPanelMiniGameManagement : public Component
{
public:
    void StartMiniGameManagement() {}
};

} // namespace quillhaven
