#include "server/chance.h"

#include <random>
#include <stdexcept>

namespace quillhaven
{

int chance(int end)
{
    if (end < 1)
        throw std::invalid_argument("chance: there is nothing to choose from");
    static std::mt19937 generator(std::random_device{}());
    return std::uniform_int_distribution(0, end - 1)(generator);
}

} // namespace quillhaven
