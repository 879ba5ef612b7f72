// Sells tickets for the mini-game.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelPopupTicketShop : public HVUIPanelInterface
{
public:
    void StartTicketShop() {}
};

} // namespace quillhaven
