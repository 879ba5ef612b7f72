// WELL512a, a generator of random numbers with a period of 2^512.
#pragma once

#include <array>
#include <cstddef>
#include <cstdint>

namespace quillhaven
{

class Well512
{
public:
    explicit Well512(uint32_t seed = 0);

    uint32_t Next();

private:
    std::array<uint32_t, 16> state;
    size_t index = 0;
};

} // namespace quillhaven
