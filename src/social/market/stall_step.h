#pragma once

namespace quillhaven
{

void StallStep(); // What ends at the player's stall. Once a second, also while no screen shows it.

} // namespace quillhaven
