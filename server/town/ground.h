// The ground of a player's town, and where there is room on it.
#pragma once

#include <set>
#include <utility>
#include <vector>

#include "server/account.h"

namespace quillhaven
{

using GroundCell = std::pair<int, int>;

int number(const Json& row, const char* column); // 0 where it has none

std::set<GroundCell> groundOf(const Account&, const Folder& tables); // without fog, and neither water nor rock

struct GroundArea
{
    GroundCell corner, size; // columns and rows

    bool covers(GroundCell) const;
};

// The nearest ground to the planned one that is free, also of those others; the planned one if the town is full.
GroundCell nearestFree(Account&, const Folder& tables, const GroundArea& planned,
                       const std::vector<GroundArea>& others);

} // namespace quillhaven
