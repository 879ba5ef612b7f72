/*
 * Draws numbers for all callers from one generator, seeded by the system until seedChance restarts
 * it.
 */
#include "server/chance.h"

#include <random>
#include <stdexcept>

namespace quillhaven
{

static std::mt19937 luck(std::random_device{}());

int chance(int end)
{
    if (end < 1)
        throw std::invalid_argument("chance: there is nothing to choose from");
    // Both bounds can come, so chance(6) gives 0 to 5.
    return std::uniform_int_distribution(0, end - 1)(luck);
}

void seedChance(unsigned seed)
{
    luck.seed(seed);
}

} // namespace quillhaven
