// What the boxes at the end of a race or a raid hold: the same goods each time, in other boxes.
#pragma once

#include <algorithm>
#include <set>

#include "server/neighbours.h"
#include "server/social/mailbox.h"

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

// [box, …what it holds, whether it is open]
template <class GoodsOf>
Json tellRowOfBoxes(const std::set<int>& opened, GoodsOf&& goodsOf)
{
    Json rows = Json::array();
    for (int box = 1; box <= boxesInRow; ++box)
    {
        const Json goods = goodsOf(box);
        rows.push_back({box, goods[0], goods[1], goods[2], int(opened.contains(box))});
    }
    return rows;
}

// In place of the player, who can't come for them any more.
template <class GoodsOf>
void sendUnopened(Account& player, Letter letter, const std::set<int>& opened, int left, GoodsOf&& goodsOf)
{
    for (int box = 1; left > 0 && box <= boxesInRow; ++box)
        if (!opened.contains(box))
        {
            letter.goods.push_back(goodsOf(box));
            --left;
        }
    sendUntaken(player, std::move(letter));
}

} // namespace quillhaven
