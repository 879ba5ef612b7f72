// Chooses a level.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UILevelUpCheat : public Component
{
public:
    void LevelUpCheat(int /*level*/) {}
};

} // namespace quillhaven
