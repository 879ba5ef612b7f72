// Subscriptions, and what the server is asked about them.
#pragma once

#include <functional>

namespace quillhaven
{

inline void DBSend_FixedChargeInfo(int /*callType*/, int /*billingIndex*/)
{}

inline void DBSend_FixedChargeReward(int /*subscription*/, const std::function<void()>& /*received*/)
{}

// From now on, each of them knows whether it still runs and whether today's reward was taken.
void CheckFixedCharge();

} // namespace quillhaven
