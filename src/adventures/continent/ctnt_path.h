// The shortest way over the tiles of a stage, from one to its neighbour.
#pragma once

#include <functional>
#include <vector>

namespace quillhaven
{

struct CtntAdvPoint // from 0
{
    int x = 0, y = 0;

    auto operator<=>(const CtntAdvPoint&) const = default;
};

// Without the start. Empty: there is no way. The end itself may be closed: who goes there clears it.
std::vector<CtntAdvPoint> FindCtntPath(CtntAdvPoint start, CtntAdvPoint end,
                                       const std::function<bool(CtntAdvPoint)>& isOpen);

} // namespace quillhaven
