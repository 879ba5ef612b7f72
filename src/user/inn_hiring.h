// The heroes that can be hired at the inn.
// The feature itself is still to come.
#pragma once

#include <vector>

namespace quillhaven
{

inline std::vector<int> SmallAmountUserHeroJobIndex(int /*type*/)
{
    return {};
}

} // namespace quillhaven
