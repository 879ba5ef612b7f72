// The goals on the way up, step by step.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIPanelLevelReward : public Component
{
public:
    void NormalOpen() {}
    void ScrollOpen(int /*step*/) {}
    void SetToggleInfo() {}
};

} // namespace quillhaven
