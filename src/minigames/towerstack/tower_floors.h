// How high towers of bricks grow, by the game and by its server.
#pragma once

namespace quillhaven
{

inline constexpr int floorsOfLevel = 100, floorsOfReward = 20;

} // namespace quillhaven
