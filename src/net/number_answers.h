// A list of numbers as the server tells it.
#pragma once

#include <vector>

#include "core/game.h"
#include "engine/answer.h"

namespace quillhaven
{

inline std::vector<int> NumbersIn(const Answer& list)
{
    std::vector<int> numbers;
    for (const Answer& number : list)
        numbers.push_back(Number(number));
    return numbers;
}

} // namespace quillhaven
