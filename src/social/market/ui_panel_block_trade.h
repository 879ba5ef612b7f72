// Trade by the load.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIPanelBlockTrade : public Component
{
public:
    void StartUI() {}
};

} // namespace quillhaven
