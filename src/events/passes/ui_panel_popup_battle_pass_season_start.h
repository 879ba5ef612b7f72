// Greets a new season of the battle pass.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelPopupBattlePassSeasonStart : public HVUIPanelInterface
{
public:
    void SetPopupBattlePassSeasonStart() {}
};

} // namespace quillhaven
