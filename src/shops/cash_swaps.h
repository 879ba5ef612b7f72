// Cash in exchange for gold or social points that the player lacks.
#pragma once

#include "engine/answer.h"
#include "net/asker.h"

namespace quillhaven
{

// The method is called once the server has agreed. Whoever asks then changes what the player has.
void DBSend_GetSwapCashForGold(int needGold, const Asker&);
void DBCallBack_GetSwapCashForGold(const Answer&);

// Here the answer changes it.
void DBSend_GetSwapCashForSp(int needSocialpoint);
void DBCallBack_GetSwapCashForSp(const Answer&);

} // namespace quillhaven
