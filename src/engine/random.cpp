#include "engine/random.h"

#include <random>

namespace engine
{

namespace
{
std::mt19937_64 generator(std::random_device{}());
}

void seedRandom(uint64_t seed)
{
    generator.seed(seed);
}

int randomInt(int from, int end)
{
    return end <= from ? from : int(from + int64_t(generator() % (int64_t(end) - from)));
}

float randomFloat(float from, float to)
{
    const double share = double(generator()) / double(generator.max());
    return float(from + (double(to) - from) * share);
}

} // namespace engine
