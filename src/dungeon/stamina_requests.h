// Stamina for cash: the server has three offers, and sells each once a day.
#pragma once

namespace quillhaven
{

inline constexpr int allStaminaOffers = -1; // only asks what they are

void DBSend_Get_BuyStamina(int offer);

} // namespace quillhaven
