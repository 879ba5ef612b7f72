// The town's wheel of fortune.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIPanelRoulette : public Component
{
public:
    void StartUIPanelRoulette() {}
};

} // namespace quillhaven
