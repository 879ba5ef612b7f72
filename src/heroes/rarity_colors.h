// What frames a hero's portrait tells how rare they are: sand, sky or gold.
#pragma once

#include <algorithm>

#include "engine/vectors.h"

namespace quillhaven
{

struct RarityColors
{
    engine::Color card, edge;
};

inline RarityColors ColorsOfRarity(int rarity) // from 1 to 3
{
    static const RarityColors colors[] = {{{0.82f, 0.73f, 0.58f}, {0.95f, 0.89f, 0.77f}},
                                          {{0.44f, 0.67f, 0.85f}, {0.78f, 0.90f, 0.97f}},
                                          {{0.96f, 0.71f, 0.27f}, {1, 0.90f, 0.62f}}};
    return colors[std::clamp(rarity, 1, 3) - 1];
}

} // namespace quillhaven
