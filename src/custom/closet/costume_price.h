// What costumes cost together.
#pragma once

#include <cstdint>

namespace quillhaven
{

struct CostumePrice
{
    int64_t gold = 0, cash = 0, mileage = 0;

    void Add(int costType, int64_t amount);
    bool IsAffordable() const; // if not, the player is told what they lack
};

} // namespace quillhaven
