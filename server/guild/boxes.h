// What the boxes at the end of a race or a raid hold: the same goods each time, in other boxes.
#pragma once

#include <algorithm>

#include "server/neighbours.h"

namespace quillhaven
{

inline constexpr int boxesInRow = 12;

inline Json goodsInBox(const Json& goods, int game, int box) // from 1
{
    std::vector<std::pair<uint64_t, const Json*>> order;
    for (const Json& each : goods)
        order.emplace_back(chanceOf(game * 100 + int64_t(order.size()), {}), &each);
    std::ranges::sort(order);
    return *order.at(size_t(box - 1) % order.size()).second;
}

} // namespace quillhaven
