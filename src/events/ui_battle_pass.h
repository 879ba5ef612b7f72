// The pass of the season: missions, and rewards for them.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIBattlePass : public Component
{
public:
    void StartUI() {}
};

} // namespace quillhaven
