// Chance. The same seed gives the same game again.
#pragma once

#include <cstddef>
#include <cstdint>
#include <type_traits>

namespace engine
{

void seedRandom(uint64_t);

int randomInt(int from, int end);        // never the end itself; an empty range gives its start
float randomFloat(float from, float to); // both ends included

// None of an empty list.
template <class List>
auto anyOf(const List& list)
{
    using Value = std::decay_t<decltype(list[size_t(0)])>;
    return list.empty() ? Value() : Value(list[size_t(randomInt(0, int(list.size())))]);
}

} // namespace engine
