// Loads the goals on the way up, and the rewards of their steps, into the player's state.
// The feature itself is still to come.
#pragma once

namespace quillhaven
{

inline void GetLevelRewardData()
{}
inline void GetLevelStepRewardData()
{}

} // namespace quillhaven
