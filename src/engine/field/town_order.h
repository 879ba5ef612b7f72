// The order in which the town is painted, from far to near.
#pragma once

#include <span>

#include "engine/field/cells.h"

namespace engine
{

// The rank of each area, from 0. One comes before another when it ends before the other begins, by column or by row;
// where the two hold in opposite ways, the areas stand side by side and either may come first. Areas that overlap come
// in the order of their centres.
std::vector<int> rankFarToNear(std::span<const CellArea>);

} // namespace engine
