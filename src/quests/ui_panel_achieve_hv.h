// The player's achievements.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIPanelAchieveHV : public Component
{
public:
    void StartUIPanelAchieveHV(bool /*rewarded*/) {}
};

} // namespace quillhaven
