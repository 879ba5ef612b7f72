// The house of the mini-games.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelMiniGameManagement : public HVUIPanelInterface
{
public:
    void StartMiniGameManagement() {}
};

} // namespace quillhaven
