// Greets a new season of the battle pass.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIPanelPopupBattlePassSeasonStart : public Component
{
public:
    void SetPopupBattlePassSeasonStart() {}
};

} // namespace quillhaven
