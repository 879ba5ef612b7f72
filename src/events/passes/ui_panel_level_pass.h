// Rewards for levels.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelLevelPass : public HVUIPanelInterface
{
public:
    void StartUIPanelLevelPass() {}
    void CallBackBuyPackage(int /*package*/) {}
};

} // namespace quillhaven
