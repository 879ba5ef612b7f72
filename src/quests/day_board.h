// Lines on the board of the day: rows, columns and diagonals of missions whose rewards were all taken.
#pragma once

#include <array>
#include <vector>

#include "quests/missions.h"

namespace quillhaven
{

int FullLines(const std::vector<s_TodayMission>& board);

inline constexpr std::array linesForReward{1, 3, 8}; // full ones, for each reward

} // namespace quillhaven
