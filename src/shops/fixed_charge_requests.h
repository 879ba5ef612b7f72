// Subscriptions, and what the server is asked about them.
#pragma once

#include <cstdint>

#include "net/server_scripts.h"

namespace quillhaven
{

inline void DBSend_FixedChargeInfo(e_ServerPHPType, int64_t /*user*/, int /*callType*/, int /*billingIndex*/)
{}

// From now on, each of them knows whether it still runs and whether today's reward was taken.
void CheckFixedCharge();

} // namespace quillhaven
