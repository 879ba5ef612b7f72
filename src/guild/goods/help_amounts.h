// How many of it a guild's members may be asked for, by the good's category. The game and its server count the same.
#pragma once

#include <array>
#include <cstddef>

namespace quillhaven
{

constexpr int MostToAskFor(int category)
{
    constexpr std::array amounts{0, 10, 5, 3, 1, 1, 1};
    return size_t(category) < amounts.size() ? amounts[size_t(category)] : 0;
}

} // namespace quillhaven
