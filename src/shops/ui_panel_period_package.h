// Packages that are offered for a while.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelPeriodPackage : public HVUIPanelInterface
{
public:
    void ExitPanel() {} // the server hears that the player has seen them
};

} // namespace quillhaven
