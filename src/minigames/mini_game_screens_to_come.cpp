// Screens that are still to come. Whoever makes one lists it beside its class.
#include "minigames/ui_panel_mini_game_store.h"
#include "minigames/ui_panel_mini_game_ticket.h"
#include "minigames/ui_panel_mini_game_ticket_refund.h"
#include "minigames/ui_panel_popup_ticket_shop.h"
#include "production/product_requests.h"
#include "ui/screen_list.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const ScreensToCome miniGameScreensToCome{
    {e_UiPanel_MiniGameResult, "UIPanelMinigameResult"},
    {e_UiPanel_MiniGameResult2, "UIPanelMinigameResult2"},
};

// Others call them already.
const GameScreen<UIPanelMiniGameStore> miniGameStoreScreen{e_UiPanel_EventMiniGameChipShop, "UIPanelMinigameStore"};
const GameScreen<UIPanelPopupTicketShop> ticketShopScreen{e_UiPanel_MiniGameTicketShop, "UIPanelPopupTicketShop"};
const GameScreen<UIPanelMiniGameTicket> miniGameTicketScreen{e_UiPanel_EventMiniGameTicket, "UIPanelEventTowerTicket"};
const GameScreen<UIPanelMiniGameTicketRefund> ticketRefundScreen{e_UiPanel_EventMiniGameRefundTicket,
                                                                 "UIPanelPopupTowerTicket"};

void UIPanelMiniGameTicketRefund::StartMiniGameTicketRefund(s_MiniGameRefundData refund)
{
    const auto user = UserDataManager::Instance();
    user->AddGold(refund.refundGold, true, false);
    user->AddMiniGameChip(0, true, false);
    DBSend_Get_Mtrl();
    Close();
}

} // namespace quillhaven
