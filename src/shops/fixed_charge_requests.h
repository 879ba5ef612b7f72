// Subscriptions, and what the server is asked about them.
#pragma once

#include <cstdint>
#include <functional>

#include "net/server_scripts.h"

namespace quillhaven
{

inline void DBSend_FixedChargeInfo(e_ServerPHPType, int64_t /*user*/, int /*callType*/, int /*billingIndex*/)
{}

inline void DBSend_FixedChargeReward(int /*subscription*/, const std::function<void()>& /*received*/)
{}

// From now on, each of them knows whether it still runs and whether today's reward was taken.
void CheckFixedCharge();

} // namespace quillhaven
