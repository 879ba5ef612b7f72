#include "services/well512.h"

namespace quillhaven
{

Well512::Well512(uint32_t seed)
{
    for (uint32_t& word : state)
    {
        word = seed;
        seed = 2 * seed + 73;
    }
}

uint32_t Well512::Next()
{
    const auto word = [this](size_t distance) -> uint32_t& { return state[(index + distance) % state.size()]; };
    const uint32_t first = word(0) ^ word(0) << 16 ^ word(13) ^ word(13) << 15;
    const uint32_t second = word(9) ^ word(9) >> 11;
    const uint32_t mixed = word(0) = first ^ second;
    uint32_t& last = word(15);
    last ^= last << 2 ^ first ^ first << 18 ^ second << 28 ^ mixed ^ (mixed << 5 & 0xda442d24);
    index = (index + 15) % state.size();
    return last;
}

} // namespace quillhaven
