// A resident asks for goods, and the player gives them.
// The feature itself is still to come.
#pragma once

#include "town/inhabitants/vip_controller.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelCharHelpScript : public HVUIPanelInterface
{
public:
    void StartUICharHelp(const Ref<VipController>&) {}
};

} // namespace quillhaven
