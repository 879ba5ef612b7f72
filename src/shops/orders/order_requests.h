// The boards where goods are delivered: what the dragon, the elephants and the whale want. All of it stands in
// FieldUnitManager, and their times in OrderBoards.
#pragma once

#include "core/game.h"
#include "engine/answer.h"
#include "engine/time_values.h"
#include "net/pending_answer.h"

namespace quillhaven
{

struct FieldUnit;

PendingAnswer DBSend_GetNpcOrders(int shop, bool netLock = false); // tells of all boards, whichever was asked for
void DBSend_GetNpcOrderAll();                                      // what the whale wants next
PendingAnswer DBSend_GetNpcShopRefresh(int shop); // an elephant's board is full, which the answer counts
void DBSend_GetNpcShopRewardList(int shop);       // what is in its chests

// The whale's return or its next video, of which several answers tell.
void ReadWhaleReturn(const Answer& arrival, std::string_view form = serverTimeForm);
void ReadWhaleVideo(const Answer& offer);
void SetOutWhale(); // it is on its way, as far as that is known

// A friend's boards can be delivered to while their owner asks for it.
bool MayHelp(const FieldUnit& board, size_t place);

} // namespace quillhaven
