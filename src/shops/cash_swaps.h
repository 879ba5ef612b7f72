// Cash in exchange for gold or social points that the player lacks.
#pragma once

#include "net/pending_answer.h"

namespace quillhaven
{

PendingAnswer DBSend_GetSwapCashForGold(int needGold); // whoever asks then changes what the player has
void DBSend_GetSwapCashForSp(int needSocialpoint);     // here the answer does

} // namespace quillhaven
