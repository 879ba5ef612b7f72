// What the workers of the player's buildings have learnt. How far those of a kind are stands with each building.
#pragma once

#include "engine/json.h"

namespace quillhaven
{

struct Mastery
{
    static constexpr auto part = "mastery";
    int steps = 0; // of all kinds: with each one the next costs more
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Mastery, steps)
};

} // namespace quillhaven
