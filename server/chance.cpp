#include "server/chance.h"

#include <random>

namespace quillhaven
{

int chance(int end)
{
    static std::mt19937 generator(std::random_device{}());
    return std::uniform_int_distribution(0, end - 1)(generator);
}

} // namespace quillhaven
