#include "server/chance.h"

#include <random>

namespace quillhaven
{

static std::mt19937 luck(std::random_device{}());

int chance(int end)
{
    return std::uniform_int_distribution(0, end - 1)(luck);
}

void seedChance(unsigned seed)
{
    luck.seed(seed);
}

} // namespace quillhaven
