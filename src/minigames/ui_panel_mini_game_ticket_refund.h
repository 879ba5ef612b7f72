// What was left of a mini-game when it ended turns into gold.
// The feature itself is still to come.
#pragma once

#include "minigames/mini_games.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelMiniGameTicketRefund : public HVUIPanelInterface
{
public:
    void StartMiniGameTicketRefund(s_MiniGameRefundData); // the server has paid it
};

} // namespace quillhaven
