// What frames a hero's portrait tells how rare they are: grey, blue or gold. The portrait of a chosen one is dimmed.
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
    const auto rgb = [](int r, int g, int b) { return engine::Color{float(r) / 255, float(g) / 255, float(b) / 255}; };
    static const RarityColors colors[] = {{rgb(137, 137, 137), rgb(216, 216, 216)},
                                          {rgb(0, 154, 204), rgb(111, 255, 231)},
                                          {rgb(249, 124, 42), rgb(248, 255, 128)}};
    return colors[std::clamp(rarity, 1, 3) - 1];
}

inline engine::Color PortraitColor(bool isChosen)
{
    return isChosen ? engine::Color{0.5f, 0.5f, 0.5f} : engine::Color{};
}

} // namespace quillhaven
