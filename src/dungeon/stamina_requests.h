// Stamina for cash: the server has three offers, and sells each once a day.
#pragma once

#include <vector>

#include "net/server_modes.h"

namespace quillhaven
{

inline constexpr int allStaminaOffers = -1; // only asks what they are

void DBSend_Get_BuyStamina(int offer);

extern const std::vector<ServerMode> staminaModes;

} // namespace quillhaven
