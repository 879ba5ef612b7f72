// Covers what lies outside the game's picture on phones with a notch.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class HVCutCamara : public Component
{
public:
    void SetMarginCutOnOff(bool) {}
};

} // namespace quillhaven
