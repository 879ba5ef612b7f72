// The bank that deliveries fill.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelPiggyBank : public HVUIPanelInterface
{
public:
    void StartUI() {}
};

} // namespace quillhaven
