// What the storehouse holds, at the screen's edge.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class WareInfo : public Component
{
public:
    void SetWareInfo() {}
    void WareCountSet() {} // how full it is
};

} // namespace quillhaven
