#pragma once

namespace quillhaven
{

// What ends at the player's stall. Once a second, also while no screen shows it.
inline void StallStep()
{}

} // namespace quillhaven
