// The heroes that the player has.
// The feature itself is still to come.
#pragma once

#include <vector>

namespace quillhaven
{

// Returns the hero's own index, 0 when there is no such kind.
inline int AddHeroUserHeroList(int /*kind*/, int /*index*/, bool /*isNew*/, int /*grade*/,
                               const std::vector<int>& /*skills*/ = {})
{
    return 0;
}
inline void RenewHeroListAll()
{} // all screens rebuild their lists

} // namespace quillhaven
