// The bank that deliveries fill.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIPanelPiggyBank : public Component
{
public:
    void StartUI() {}
};

} // namespace quillhaven
