// Rewards for levels.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIPanelLevelPass : public Component
{
public:
    void StartUIPanelLevelPass() {}
};

} // namespace quillhaven
