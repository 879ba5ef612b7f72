// The pass of the season: missions, and rewards for them.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIBattlePass : public HVUIPanelInterface
{
public:
    void StartUI() {}
    void BattlePassRewardRefresh() {} // the pass was bought
};

class UIBattlePassRewardPop : public HVUIPanelInterface
{
public:
    void PayExitBtnClick() { Close(); }
};

} // namespace quillhaven
