// The goals on the way up, and the rewards of their steps, as the tables know them. Both become part of the player's
// state, which knows what has been reached.
#pragma once

#include "data/table.h"

namespace quillhaven
{

void GetLevelRewardData();
void GetLevelStepRewardData();

} // namespace quillhaven
