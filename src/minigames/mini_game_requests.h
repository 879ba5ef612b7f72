// What the server is asked about tickets, clovers and the plays of a mini-game. Its ranking: events/ranks.
#pragma once

#include <optional>
#include <vector>

#include "minigames/mini_games.h"
#include "net/pending_answer.h"

namespace quillhaven
{

// Tickets
s_MiniGameTicketMakeData TicketSlotIn(const Answer&);                         // as the server describes one
Pending<bool> DBSend_SetMiniGameTicketProd(int minigameIndex, int slotIndex); // false: refused
// None when it is refused. `instant`: it is paid to be ready.
Pending<std::optional<s_RewardItemData>> DBSend_CollectMiniGameTicket(int minigameIndex, int slotIndex, bool instant);
void DBSend_GetMiniGameTicketBuyList(); // what the shop sells
void DBSend_BuyMiniGameTicketList(int ticketBuyIndex, int ticketBuyNum);

// A play of the current event is over.
void DBSend_UpdateMinigameRankPoint(int addPoint, int addClover, const std::vector<eMiniItem>& used);

// Clovers, and what they buy
Pending<bool> DBSend_ExchangeCloverPercent(); // false: nothing is sold
void DBSend_BuyMiniGameClover(int cloverAmount, int rubyCost, eMiniItem buyNext, int buyItemAmout, int buyCloverCost);
void DBSend_BuyMiniGameItem(eMiniItem, int itemAmount, int cloverCost);

} // namespace quillhaven
