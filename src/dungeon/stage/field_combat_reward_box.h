// The chest of a fight in the town. A touch on the place of the fight opens it.
#pragma once

#include "dungeon/stage/reward_chest.h"

namespace quillhaven
{

class FieldCombatRewardBox : public RewardChest
{
public:
    static void describe(Class<FieldCombatRewardBox> c) { c.base<RewardChest>(); }
};

} // namespace quillhaven
