// What the server is asked about the bank that deliveries fill.
#pragma once

#include <cstdint>

#include "net/pending_answer.h"

namespace quillhaven
{

PendingAnswer DBSend_PiggyBankData(); // while the player goes on
void ReceivePiggyBank(int64_t cash);  // it was opened, whether or not its screen is still there

} // namespace quillhaven
