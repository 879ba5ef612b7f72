// The house where tickets for the mini-game are made.
// The feature itself is still to come.
#pragma once

#include "minigames/mini_games.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelMiniGameTicket : public HVUIPanelInterface
{
public:
    void StartMiniGameTicket(const s_MiniGameEventData&) {}
    void UpdateTicketSlot() {}
    void UpdateTicketSlot(int /*slot*/) {}
    void StartMiniGameTicketDropAni(int /*slot*/, const s_RewardItemData&) {} // the tickets fly out of it
    void MiniGameTicketADCallback() {}                                        // a video has brought one
};

} // namespace quillhaven
