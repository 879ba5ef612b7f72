// What the server is asked about trade in kind.
#pragma once

#include "net/pending_answer.h"

namespace quillhaven
{

PendingAnswer DBSend_BlockTradeInfo();
PendingAnswer DBSend_BlockTradeSlot(int slot);             // trades
void DBSend_BlockTradeDelete(int slot);                    // waits for another offer
void DBSend_BlockTradeSlotRefresh(int slot, bool instant); // which comes now: for cash, or as it was due

} // namespace quillhaven
