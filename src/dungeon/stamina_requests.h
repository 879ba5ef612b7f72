// Stamina for cash: the server has three offers, and sells each once a day.
#pragma once

#include "data/reward_item.h"
#include "net/pending_answer.h"

namespace quillhaven
{

PendingAnswer DBSend_GetStaminaOffers(); // s_HealthShopData
Pending<s_RewardItemData> DBSend_Get_BuyStamina(int offer);

} // namespace quillhaven
