// Chance. The same seed gives the same game again.
#pragma once

#include <cstdint>

namespace engine
{

void seedRandom(uint64_t);

int randomInt(int from, int end);        // never the end itself; an empty range gives its start
float randomFloat(float from, float to); // both ends included

} // namespace engine
