// Tickets for the mini-games.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelMiniGameTicket : public HVUIPanelInterface
{
public:
    void MiniGameTicketADCallback() {} // a video has brought one
};

} // namespace quillhaven
