// The orders in which lists show heroes. Players choose one by its name.
#pragma once

#include <array>
#include <span>

#include "heroes/user_heroes.h"

namespace quillhaven
{

using HeroKeys = std::array<int, 3>; // compared one after the other: the lowest comes first

struct HeroOrder
{
    int name; // text
    HeroKeys (*keys)(const s_UserHeroData&, int job);
    bool isOfFighters = false; // only they have power
};

enum HeroOrderName
{
    HIGHEST_GRADE = 2038,
    FREE_FIRST = 1249,
};

std::span<const HeroOrder> HeroOrders();     // of the player's heroes: whoever is new comes first in each
std::span<const HeroOrder> MaterialOrders(); // of those who can be strengthened with, or mixed
std::span<const HeroOrder> TwinOrders();     // of those who help with the next grade

void SortHeroes(UserHeroes&, const HeroOrder&, int job); // the job of the hero who is shown

} // namespace quillhaven
